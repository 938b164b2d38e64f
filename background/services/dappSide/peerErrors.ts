import { KelvraError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import { sessionErrors } from '../walletConnect/sessionErrors'

/** By its own words. */
export const getPeerName = ({
  walletConnect,
  evmEIP6963,
  evmInjected,
}: ExternalWalletConnectionInfo): string =>
  cleanTokenName(walletConnect?.peerMeta?.name || evmEIP6963?.info.name || evmInjected?.name || '') ||
  'WalletConnect'

type Peer = { connectionInfo: ExternalWalletConnectionInfo }

const describe = (key: ETranslations, { connectionInfo }: Peer) => {
  const info = { name: getPeerName(connectionInfo) }
  return { key, info, message: appLocale.intl.formatMessage({ id: key }, info) }
}

export class PeerDisconnected extends KelvraError {
  constructor(peer: Peer) {
    super(describe(ETranslations.external_wallet_disconnected, peer))
  }
}

/** A site that asked knows the code from the browser. */
export class PeerRefused extends KelvraError {
  constructor({ details, ...peer }: Peer & { details?: string }) {
    const message = details ? { message: details } : describe(ETranslations.external_wallet_refused, peer)
    super({ ...message, code: 4001 })
  }
}

const explain = (key: ETranslations, what: string) => `${appLocale.intl.formatMessage({ id: key })}: ${what}`

export class AddressNotShared extends KelvraError {
  constructor({ networkId, address }: { networkId: string; address: string }) {
    super(explain(ETranslations.feedback_address_not_matched, `${networkId} ${address}`))
  }
}

export class NetworkNotShared extends KelvraError {
  constructor({ name }: { name: string }) {
    super(explain(ETranslations.feedback_external_wallet_does_not_approve_network, name))
  }
}

/** Asked to pay, the other wallet never said what it did. */
export class PaymentInDoubt extends KelvraError {
  constructor({ cause, ...peer }: Peer & { cause?: unknown }) {
    // Sites take a failure without a code for a refusal.
    super({ ...describe(ETranslations.external_wallet_in_doubt, peer), code: -32_603 })
    this.cause = cause
  }
}

export class UnreadableAnswer extends KelvraError {
  constructor() {
    const key = ETranslations.send_engine_internal_error
    super({ key, message: appLocale.intl.formatMessage({ id: key }), code: -32_603 })
  }
}

/** Wallets in pages say it with the first code, those of a session with the others. */
const isUserRefusal = (code: unknown) =>
  code === 4001 || (typeof code === 'number' && code >= 5000 && code < 5100)

/** It may not, doesn't know how, or can't read the request. Whatever else fails may do so after the payment went out. */
const unableCodes = new Set<unknown>([4100, 4200, 4902, -32_003, -32_600, -32_601, -32_602])

const isUnable = (code: unknown) =>
  unableCodes.has(code) || (typeof code === 'number' && code >= 5100 && code < 5200)

/** Whether it surely hasn't done what it was asked for. What the app itself refuses has never reached it. */
export const isRefusedByPeer = (error: unknown): boolean => {
  const { code } = readErrorFields(error)
  return error instanceof KelvraError || isUserRefusal(code) || isUnable(code)
}

/** Other wallets fail with anything, also with plain objects. */
export function normalizePeerError(error: unknown, peer: Peer): Error {
  if (error instanceof KelvraError) return error
  const { code, message } = readErrorFields(error)
  if (code === sessionErrors.userDisconnected.code) return new PeerDisconnected(peer)
  // What the library says of it is in English.
  if (/expired/i.test(message ?? '')) {
    return new KelvraError({ key: ETranslations.global_connect_to_wallet_no_confirmation })
  }
  if (!isUserRefusal(code)) return quoting(new KelvraError({ message, code }))
  const details: unknown = typeof error === 'object' && error !== null && Reflect.get(error, 'details')
  return new PeerRefused({ ...peer, details: typeof details === 'string' ? details : undefined })
}
