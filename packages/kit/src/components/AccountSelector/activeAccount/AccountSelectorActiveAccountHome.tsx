/*
 * Decides what a slot shows for its address by a chain of checks in which the first match wins.
 * Nothing appears until the slot is ready and has a wallet. After that come the button for all
 * networks, the address with its copy button, nothing for an account that is valid without an
 * address, the button that creates one, and last the tip.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { Address } from '../../Address/Address'
import { AccountSelectorCreateAddressButton } from '../AccountSelectorCreateAddressButton'
import { AllNetworkAccountSelector } from './AllNetworkAccountSelector'
import { CopyButton } from './CopyButton'
import { useCopyActiveAddress } from './useCopyActiveAddress'

type AccountSelectorActiveAccountHomeProps = {
  num: number
  showAccountAddress?: boolean
  showCopyButton?: boolean
  showCreateAddressButton?: boolean
  showNoAddressTip?: boolean
}

/** The address of a slot's account, or what to do where it has none. */
export function AccountSelectorActiveAccountHome({
  num,
  showAccountAddress = true,
  showCopyButton = true,
  showCreateAddressButton = true,
  showNoAddressTip = true,
}: AccountSelectorActiveAccountHomeProps) {
  const intl = useIntl()
  const { activeAccount } = useActiveAccount({ num })
  const { ready, account, network, indexedAccount, wallet, vaultSettings } = activeAccount
  const copy = useCopyActiveAddress({ activeAccount })
  if (!ready || !wallet) return null

  // Has to come before the plain address check, which would show and copy this address as if it
  // were a real one.
  if (accountHelpers.isAllNetworkMockAddress({ address: account?.address })) {
    return <AllNetworkAccountSelector num={num} showCopyButton={showCopyButton} />
  }
  if (account?.address) {
    return (
      <XStack alignItems="center" gap="$1">
        {showAccountAddress && <Address isShort address={account.address} networkId={network?.id} />}
        <CopyButton visible={showCopyButton && !vaultSettings?.copyAddressDisabled} onPress={copy} />
      </XStack>
    )
  }
  // Some accounts have none and need none.
  if (account?.addressDetail.isValid) return null
  // Without an account but with an indexed account, the address can still be created. With
  // `showCreateAddressButton` off, the same slot falls through to the tip.
  if (!account && indexedAccount && showCreateAddressButton)
    return <AccountSelectorCreateAddressButton num={num} />
  return (
    showNoAddressTip && (
      <SizableText size="$bodyMd" color="$textSubdued">
        {intl.formatMessage({ id: ETranslations.wallet_no_address })}
      </SizableText>
    )
  )
}
