/*
 * Draws a setting as a row that opens a select. The caller owns the value: a choice goes out
 * through onChange, and the row shows the label the select hands to its trigger.
 */
import { Icon, Select, type SelectProps } from '@components/index'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

type SelectListItemProps<Value> = SettingsRowProps &
  Pick<SelectProps<Value>, 'items' | 'sheetProps'> & {
    /**
     * Must be the value of one of the items for its label to be found; nothing is kept here
     * between renders.
     */
    value: Value
    onChange: (value: Value) => void
  }

/** A setting that is one of a few. */
export const SelectListItem = <Value,>({
  value,
  items,
  onChange,
  sheetProps,
  ...row
}: SelectListItemProps<Value>) => (
  <Select
    title={row.title}
    value={value}
    items={items}
    onChange={onChange}
    placement="bottom-end"
    sheetProps={sheetProps}
    floatingPanelProps={{ maxHeight: 280 }}
    renderTrigger={({ onPress, label }) => (
      <TabSettingsListItem {...row} value={label} onPress={onPress}>
        <Icon name="ChevronGrabberVerOutline" size="$5" color="$iconSubdued" mr="$-0.5" />
      </TabSettingsListItem>
    )}
  />
)
