/*
 * Shows in short form the address that a name led to. With two or more options the badge becomes
 * the trigger of a select, and the address picked there goes to `onChange`; the shown one changes
 * once the parent passes a new `value`.
 */
import { useIntl } from 'react-intl'
import { Badge, Icon, Select } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

type ResolvedAddressProps = {
  value: string
  options: readonly string[]
  onChange: (address: string) => void
}

/** The address behind a name, and a choice where there are several. */
export function ResolvedAddress({ value, options, onChange }: ResolvedAddressProps) {
  const { formatMessage } = useIntl()
  const address = accountHelpers.shortenAddress({ address: value })
  // An empty list is treated like a single option: there is `value` to show, but nothing to
  // choose.
  if (options.length <= 1) return <Badge>{address}</Badge>
  const title = formatMessage({ id: ETranslations.send_ens_choose_address_title })
  // The items carry full addresses, because two different ones could look the same once shortened.
  return (
    <Select
      title={title}
      placeholder={title}
      items={options.map((option) => ({ label: option, value: option }))}
      value={value}
      onChange={onChange}
      renderTrigger={({ onPress }) => (
        <Badge
          role="button"
          aria-haspopup="dialog"
          gap="$1"
          userSelect="none"
          hitSlop={{ top: 12, bottom: 12 }}
          onPress={onPress}
        >
          <Badge.Text>{address}</Badge.Text>
          <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" />
        </Badge>
      )}
    />
  )
}
