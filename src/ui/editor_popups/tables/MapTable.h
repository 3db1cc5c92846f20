#pragma once

#include <optional>
#include <string>

#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "ui/editor_popups/BaseEditorForm.h"

// One of the four tables of which the edited map may have a copy of its own. Rows are values, so a copy shares nothing.
template <class Row>
struct MapTable {
    using Table = OrderedMap<std::string, Row>;

    const Table& Packaged;
    std::optional<Table> GameSetting::* Field;
    void (EditorControl::*Setter)(std::optional<Table>);
    std::string Row::* Key;

    const std::optional<Table>& Own() const { return CurrentEditor().GameSetting().*Field; }
    void Replace(std::optional<Table> table) const { (CurrentEditor().*Setter)(std::move(table)); }

    // The rest needs the map to have its own table.

    void Store(const Row& row) const {
        Table table = *Own();
        table.Set(row.*Key, row);
        Replace(std::move(table));
    }

    void Remove(const std::string& key) const {
        Table table = *Own();
        table.erase(key);
        Replace(std::move(table));
    }

    std::optional<std::string> FindFreeCustomKey() const {
        constexpr int MAX_CUSTOM_ROWS = 9999;
        for (int number = 0; number < MAX_CUSTOM_ROWS; ++number)
            if (std::string key = "Custom" + std::to_string(number); !Own()->contains(key)) return key;
        return {};
    }
};

// The switch between the packaged table and the map's own, and the latter's rows. Its template is a `TableSheet`.
class BaseTableSheet : public BaseEditorForm {
public:
    void OnStart() override;

protected:
    explicit BaseTableSheet(POPUP_NAME name);

    virtual bool HasOwnTable() const = 0;
    virtual void OnStartEdit() = 0;
    virtual void OnCancelEdit() = 0;
    virtual void ListRows() = 0;

    // Scrolls to the card of that key.
    void Reveal(const std::string& key);

private:
    void OnClickEdit();
};

// `Edit` is the popup that edits one row.
template <class Edit>
class BaseTableList : public BaseTableSheet {
protected:
    using Row = typename Edit::Row;
    using BaseTableSheet::BaseTableSheet;

    // For the tables that may gain and lose rows.
    void AllowCustomRows(std::function<Row(const std::string& key)> create) {
        TieDeleteMode("Own/ButtonDelete", m_IsDelete);
        OnClick("Own/ButtonAdd", [this, create = std::move(create)] {
            const std::optional<std::string> key = m_Table.FindFreeCustomKey();
            if (!key) return;
            m_Table.Store(create(*key));
            UpdateView();
            Reveal(*key);
        });
    }

    // Makes the button that of the row.
    void Tie(Node& button, const std::string& key) {
        button.Name = key;
        OnClick(button, [this, key] {
            if (!m_IsDelete) return ManagerUI::Instance().StartPopUp<Edit>().SetData(m_Table.Own()->at(key), *this);
            m_Table.Remove(key);
            UpdateView();
        });
    }

    const MapTable<Row> m_Table = Edit::Table();

private:
    bool HasOwnTable() const override { return m_Table.Own().has_value(); }
    void OnStartEdit() override { m_Table.Replace(m_Table.Packaged); }
    void OnCancelEdit() override { m_Table.Replace({}); }

    bool m_IsDelete = false;
};

// Edits a copy of one row, which only OK stores. Reset goes back to the packaged row, if there is one.
template <class TableRow>
class BaseRowEdit : public BaseEditorForm {
public:
    using Row = TableRow;

    // `list` lies beneath and is drawn anew on OK.
    void SetData(const Row& row, View& list) {
        m_Data = row;
        Child("ButtonReset").SetActive(m_Table.Packaged.contains(m_Data.*m_Table.Key));
        OnClick("ButtonOk", [this, &list] {
            m_Table.Store(m_Data);
            list.UpdateView();
            Close();
        });
        UpdateView();
    }

protected:
    BaseRowEdit(POPUP_NAME name, MapTable<Row> table) : BaseEditorForm(name), m_Table(table) {
        OnTap(Child("ButtonReset"), [this] { m_Data = m_Table.Packaged.at(m_Data.*m_Table.Key); });
    }

    // A number row for one attribute of `values`, which is a member of `m_Data`.
    Node& AddValue(std::string_view list, const std::string& title, AttributeMap& values, GAME_ATTRIBUTE attribute,
                   int minimum) {
        return AddNumber(
            list, EnumName(attribute), title, [&values, attribute] { return values.GetOr(attribute); },
            [&values, attribute, minimum](int number) { values.Set(attribute, std::max(number, minimum)); });
    }

    Row m_Data;

private:
    const MapTable<Row> m_Table;
};
