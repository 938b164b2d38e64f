import { SEPERATOR } from '@shared/constants/idSeparator'
import { KelvraLocalError } from '@shared/errors'
import {
  COINTYPE_BTC,
  COINTYPE_LIGHTNING,
  COINTYPE_LIGHTNING_TESTNET,
  COINTYPE_TBTC,
} from '@shared/networks/coinTypes'

// A Lightning account signs with the keys of the native-segwit Bitcoin account of the same index,
// but is stored under a path of its own, so that the two don't share an id.

type PathArguments = { path: string; isTestnet: boolean }

const btcRoot = (isTestnet: boolean) => `m/84'/${isTestnet ? COINTYPE_TBTC : COINTYPE_BTC}'/`
const lightningRoot = (isTestnet: boolean) =>
  `m/44'/${isTestnet ? COINTYPE_LIGHTNING_TESTNET : COINTYPE_LIGHTNING}'/`

function replaceRoot({ path, from, to }: { path: string; from: string; to: string }): string {
  if (!path.startsWith(from)) throw new KelvraLocalError(`Not a path below ${from}: ${path}`)
  return to + path.slice(from.length)
}

export const buildBtcToLnPath = ({ path, isTestnet }: PathArguments): string =>
  replaceRoot({ path, from: btcRoot(isTestnet), to: lightningRoot(isTestnet) })

export const buildLnToBtcPath = ({ path, isTestnet }: PathArguments): string =>
  replaceRoot({ path, from: lightningRoot(isTestnet), to: btcRoot(isTestnet) })

/** From the id that the Bitcoin account of the same index has. */
export function buildLightningAccountId({
  accountId,
  isTestnet,
}: {
  accountId: string
  isTestnet: boolean
}): string {
  const [walletId = '', path = '', ...rest] = accountId.split(SEPERATOR)
  return [walletId, buildBtcToLnPath({ path, isTestnet }), ...rest].join(SEPERATOR)
}
