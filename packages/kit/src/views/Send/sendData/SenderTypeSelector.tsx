import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { AddressTypeSelector } from '@kit/components/AddressTypeSelector/AddressTypeSelector'
import { useAddressType } from '@kit/components/AddressTypeSelector/useAddressType'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { SendDataInputParams } from '@shared/routes'
import type { TokenDetail } from '@shared/types/serverToken'
import type { SendForm } from './useSendForm'

type SenderTypeSelectorProps = {
  send: SendForm
  params: Pick<SendDataInputParams, 'disableAddressTypeSelector' | 'showAddressTypeSelectorWhenDisabled'>
}

/** Where an account has addresses of several types, each with coins of its own: from which of them to send. */
export function SenderTypeSelector({
  send: { values, account, token, vaultSettings, setSender },
  params: { disableAddressTypeSelector, showAddressTypeSelectorWhenDisabled },
}: SenderTypeSelectorProps) {
  const { networkId } = values
  const { deriveType, deriveInfo } = useAddressType({ networkId, account })
  if (!account || !vaultSettings?.mergeDeriveAssetsEnabled) return null

  const fetchHolding = async (accountId: string): Promise<TokenDetail | undefined> => {
    const contractList = [token?.address ?? '']
    const query = { accountId, networkId, contractList, withFrozenBalance: true }
    return (await backgroundApiProxy.serviceToken.fetchTokensDetails(query))[0]
  }
  return (
    <AddressTypeSelector
      placement="bottom-end"
      walletId={accountHelpers.getWalletIdFromAccountId({ accountId: account.id })}
      networkId={networkId}
      indexedAccountId={account.indexedAccountId ?? ''}
      activeDeriveType={deriveType}
      activeDeriveInfo={deriveInfo}
      disableSelector={disableAddressTypeSelector}
      showTriggerWhenDisabled={showAddressTypeSelectorWhenDisabled}
      fetchHolding={fetchHolding}
      onSelect={({ account: sender }) => sender && setSender(sender.id)}
    />
  )
}
