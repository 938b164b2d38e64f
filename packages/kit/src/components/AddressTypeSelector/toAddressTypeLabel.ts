import type { IntlShape } from 'react-intl'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'

export const toAddressTypeLabel = (
  { label = '', labelKey }: Pick<AccountDeriveInfo, 'label' | 'labelKey'>,
  intl: IntlShape,
): string => (labelKey ? intl.formatMessage({ id: labelKey }) : label)
