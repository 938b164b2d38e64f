/*
 * Pairs the wallet with the site behind a link and waits until that site's proposal arrives. The
 * link is checked first, then its topic is compared with what the wallet already knows, and only
 * then does pairing begin. Each way to fail ends in a translated error that shows itself as a
 * toast.
 */
import { KelvraError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ISignClient, SignClientTypes } from '@walletconnect/types'
import { hasPublicRelay } from './client/clientOptions'
import type { WalletConnectWalletSide } from './WalletConnectWalletSide'

const answerTime = 10_000

export const explain = (key: ETranslations) =>
  new KelvraError({ key, message: appLocale.intl.formatMessage({ id: key }), autoToast: true })

/** Of a link by EIP-1328. Never the link itself: it holds the session's first key. */
function readTopic(uri: string): string {
  const link = URL.canParse(uri) ? new URL(uri) : undefined
  // Takes "wc:" with or without slashes, then 64 hex digits and the version. Without a match the
  // names stay undefined, which the next check refuses.
  const [, topic, version] = /^wc:(?:\/\/)?([\da-f]{64})@(\d+)/i.exec(uri) ?? []
  if (!link || !topic || version !== '2' || !link.searchParams.get('symKey')) {
    throw explain(ETranslations.dapp_wc_link_invalid)
  }
  // In seconds, so 1700000000 is compared as 1700000000000 ms. A link that names no expiry counts
  // as endless.
  const expiry = Number(link.searchParams.get('expiryTimestamp') ?? Infinity)
  if (expiry * 1000 <= Date.now()) throw explain(ETranslations.dapp_wc_link_used)
  return topic
}

/** Meets the site that made a link. Resolves once it has said what it wants, which then opens a page. */
export async function connectToDapp({
  uri,
  getWallet,
  walletSide,
}: {
  uri: string
  getWallet: () => Promise<ISignClient>
  walletSide: Pick<WalletConnectWalletSide, 'askAgain' | 'refusedLinks'>
}): Promise<void> {
  const text = uri.trim()
  const topic = readTopic(text)
  const wallet = await getWallet()
  // Has to come before the next check, which would refuse a topic whose pairing is already active.
  if (walletSide.askAgain(topic)) return
  const isConnected = wallet.core.pairing.getPairings().some((one) => one.topic === topic && one.active)
  if (isConnected || walletSide.refusedLinks.has(topic)) {
    throw explain(ETranslations.dapp_wc_link_used)
  }

  let hear: ((event: SignClientTypes.EventArguments['session_proposal']) => void) | undefined
  const proposed = new Promise<true>((resolve) => {
    hear = ({ params }) => params.pairingTopic === topic && resolve(true)
    // Listens before pairing starts, so that a proposal that arrives while `pair` still runs isn't
    // missed. Those of other links are passed over by their topic.
    wallet.events.on('session_proposal', hear)
  })
  try {
    await wallet.pair({ uri: text })
    if (await Promise.race([proposed, wait(answerTime)])) return
  } catch {
    throw explain(ETranslations.dapp_wc_offline)
  } finally {
    if (hear) wallet.events.off('session_proposal', hear)
  }
  // Else its page could still open minutes later.
  wallet.core.pairing.disconnect({ topic }).catch(() => undefined)
  throw explain(hasPublicRelay ? ETranslations.dapp_wc_silent : ETranslations.dapp_wc_only_local)
}
