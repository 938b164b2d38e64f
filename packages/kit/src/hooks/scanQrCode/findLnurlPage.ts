/*
 * Picks the signing page for a Lightning code that logs in or withdraws, and returns it with its
 * params, ready to be pushed as a modal. The result is undefined when an ordinary payment should
 * go on.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalSignatureConfirmRoutes } from '@shared/routes'
import type { ScannedPayment } from './readPayment'

/** Lightning's services that pay out or let in have pages of their own. */
export async function findLnurlPage({ accountId, payment }: { accountId: string; payment: ScannedPayment }) {
  const { address: toVal, network } = payment
  const networkId = network.id
  if (!networkHelpers.isLightningNetworkByNetworkId(networkId)) return undefined
  const lnurlDetails = await backgroundApiProxy.serviceLightning.findAndValidateLnurl({ toVal, networkId })
  // Details tagged as a pay request take the same way as other payments, through the send page.
  if (!lnurlDetails || lnurlDetails.tag === 'payRequest') return undefined
  const { LnurlAuth, LnurlWithdraw } = EModalSignatureConfirmRoutes
  // Pay requests are gone by now, so whatever isn't a login is taken for a withdrawal.
  const screen = lnurlDetails.tag === 'login' ? LnurlAuth : LnurlWithdraw
  return { screen, params: { accountId, networkId, lnurlDetails, isSendFlow: true } } as const
}
