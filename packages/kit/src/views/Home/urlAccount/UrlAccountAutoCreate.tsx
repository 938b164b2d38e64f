/*
 * Turns the network and address of the route into the selected account before it shows its
 * children. The network is looked up, the address is added as a watching account and that account
 * is selected in slot 0, in this order, as each step needs the result of the one before. The
 * children render only once the outcome is 'chosen'; a failure shows an error with the address
 * instead.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ETabHomeRoutes, TabHomeParamList } from '@shared/routes'

type Route = ETabHomeRoutes.TabHomeUrlAccountPage

/** Makes the address of the link the account of the scene, and shows its page then. */
export function UrlAccountAutoCreate({ children }: { children: ReactNode }) {
  const intl = useIntl()
  const actions = useAccountSelectorActions()
  const { networkId: idOrCode, address } = useAppRoute<TabHomeParamList, Route>().params

  const { result: outcome } = usePromiseResult(
    async () => {
      const { serviceAccount, serviceNetwork } = backgroundApiProxy
      try {
        // The route has one value for the network, which may be an id or a code, so it is passed
        // as both.
        const network = await serviceNetwork.getNetworkSafe({ networkId: idOrCode, code: idOrCode })
        if (!network) throw new KelvraLocalError(`Unknown network: ${idOrCode}`)
        const { accounts } = await serviceAccount.addWatchingAccount({
          input: address,
          networkId: network.id,
          isUrlAccount: true,
        })
        // Awaited, so that the children aren't shown before the selection is done.
        await actions.current.confirmAccountSelect({
          num: 0,
          othersWalletAccount: accounts[0],
          forceSelectToNetworkId: network.id,
        })
        return 'chosen'
      } catch {
        // An unknown network, an address that can't be added and a failed selection all end here
        // and show the same message.
        return 'failed'
      }
    },
    [idOrCode, address],
    { checkIsFocused: false },
  )
  // While the outcome is still undefined, the page below has just its header.
  if (outcome === 'chosen') return children
  return (
    <Page>
      <Page.Header headerShown title={intl.formatMessage({ id: ETranslations.global_address })} />
      {outcome && (
        <Empty
          flex={1}
          icon="ErrorOutline"
          title={intl.formatMessage({ id: ETranslations.send_address_invalid })}
          description={address}
          descriptionProps={{ wordBreak: 'break-all' }}
        />
      )}
    </Page>
  )
}
