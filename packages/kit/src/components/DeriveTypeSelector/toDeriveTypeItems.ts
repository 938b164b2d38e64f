import type { IntlShape } from 'react-intl'
import type { DeriveInfoItem } from '@background/services/network/deriveTypes/buildDeriveInfoItems'
import type { SelectItem } from '@components/index'

export type DeriveTypeItem = SelectItem<string> & Pick<DeriveInfoItem, 'item'>

/** The network's ways of deriving accounts, in the language that the screen has now. */
export const toDeriveTypeItems = (items: readonly DeriveInfoItem[], intl: IntlShape): DeriveTypeItem[] =>
  items.map(({ value, item, label, description, descI18n }) => ({
    value,
    item,
    label: item.labelKey ? intl.formatMessage({ id: item.labelKey }) : label,
    description: descI18n ? intl.formatMessage({ id: descI18n.id }, descI18n.data) : description,
  }))
