/*
 * Draws a row that tells which address type has no address yet, beside a button to create one. The
 * text reads slot 0 of the account selector and the button is given the same slot, so both follow
 * the same choice.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { AccountSelectorCreateAddressButton } from '@kit/components/AccountSelector'
import { toAddressTypeLabel } from '@kit/components/AddressTypeSelector/toAddressTypeLabel'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'

/** The account has addresses on the network, but none of the chosen type. */
export function MissingAddress() {
  const intl = useIntl()
  // Where this is missing, the text ends before the dot and names no type.
  const { deriveInfo } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <XStack
      alignItems="center"
      justifyContent="space-between"
      gap="$3"
      px="$4"
      py="$3"
      borderRadius="$3"
      bg="$bgSubdued"
    >
      <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
        {intl.formatMessage({ id: ETranslations.wallet_no_address })}
        {deriveInfo && ` · ${toAddressTypeLabel(deriveInfo, intl)}`}
      </SizableText>
      <AccountSelectorCreateAddressButton num={0} />
    </XStack>
  )
}
