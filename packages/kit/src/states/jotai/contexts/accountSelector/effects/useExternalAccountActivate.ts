import { useEffect, useEffectEvent } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import { useActiveAccount } from '../atoms'

/** The other wallet has to be connected before it tells about its accounts. */
const CONNECTION_DELAY_MS = 600

/** Wakes the connection to the wallet that an external account belongs to. */
export function useExternalAccountActivate({ num }: { num: number }): void {
  const { dbAccount, network } = useActiveAccount({ num }).activeAccount
  const accountId = dbAccount?.id
  const networkId = network?.id
  const activate = useEffectEvent(async () => {
    const connectionInfo = dbAccount?.connectionInfo
    if (!connectionInfo || !accountHelpers.isExternalAccount({ accountId })) return
    await backgroundApiProxy.serviceDappSide.activateConnector({ connectionInfo })
    if (!accountId || !networkId) return
    await wait(CONNECTION_DELAY_MS)
    await backgroundApiProxy.serviceDappSide.syncAccountFromPeerWallet({ accountId })
  })
  // The other wallet may have disconnected, which shows in nothing else.
  useEffect(() => void activate().catch(errorToastHelpers.toastIfError), [accountId, networkId])
}
