/*
 * Decides which empty view explains a missing address. It asks the network service whether the
 * wallet can use the chosen network, and combines the answer with what kind of account is active.
 * The checks run from the most basic cause to the most general one, so their order matters.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EmptyAddress } from '@kit/components/AccountSelector'
import { EmptyAccount } from '@kit/components/Empty'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { HomeSupportedWallet } from './HomeSupportedWallet'

/** For an account that isn't on the chosen network: says why, and what can be done. */
export function HomeWithoutAddress() {
  const intl = useIntl()
  const { wallet, network, indexedAccount, dbAccount, vaultSettings } = useActiveAccount({
    num: 0,
  }).activeAccount
  const walletId = wallet?.id
  const networkId = network?.id ?? ''
  const { result: isUsable } = usePromiseResult(
    async () => {
      const { serviceNetwork } = backgroundApiProxy
      const networkIds = [networkId]
      // The service takes a list, so the one network goes in as a list and the answer is whether
      // it comes back among the compatible ones.
      const answer = await serviceNetwork.getNetworkIdsCompatibleWithWalletId({ walletId, networkIds })
      return answer.networkIdsCompatible.includes(networkId)
    },
    [walletId, networkId],
    { undefinedResultIfReRun: true },
  )
  // Comes after the hooks, which have to run on each render. Without an account the question about
  // the network doesn't matter yet, so this doesn't wait for the answer.
  if (!indexedAccount && !dbAccount) return <EmptyAccount />
  // False is an answer and undefined is none, so a plain falsy test would show the unsupported
  // views while the question is still open.
  if (isUsable === undefined) return null
  // An address can be offered just for an indexed account. A lone dbAccount on a usable network
  // falls through to the general message below.
  if (isUsable && indexedAccount) return <EmptyAddress networkId={networkId} networkName={network?.name} />
  if (!isUsable && vaultSettings?.supportedDeviceTypes) return <HomeSupportedWallet {...vaultSettings} />
  return (
    <Empty
      icon="GlobusOutline"
      title={intl.formatMessage(
        { id: ETranslations.wallet_unsupported_network_title },
        { network: network?.name ?? '' },
      )}
      description={intl.formatMessage({ id: ETranslations.wallet_unsupported_network_desc })}
    />
  )
}
