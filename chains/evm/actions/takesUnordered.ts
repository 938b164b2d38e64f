import { findKnownToken } from '@shared/tokens/knownTokens'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { Order } from '../../base/actions/readOrder'
import { askInTime } from '../../base/nodes/askInTime'
import { readQuantity } from '../../base/numbers/readQuantity'
import { checkIsEmptyData } from '../decoder/checkIsEmptyData'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import { readEarnCall } from '../decoder/readEarnCall'
import { readSwapCall } from '../decoder/readSwapCall'
import type { AskNode } from '../payments/findReplacement'
import { tryCall } from '../provider/tryCall'

const isSame = (one: string | undefined, other: string) => one?.toLowerCase() === other.toLowerCase()

const readsAsEarnCall = (data: string): boolean => {
  try {
    return readEarnCall(data) !== undefined
  } catch {
    return false
  }
}

type Built = {
  networkId: string
  tx: EvmEncodedTx
  order: Order
  isSwap: boolean
  /** Whether the account was seen to have some of a token. */
  isHeld: (token: string) => Promise<boolean>
  ask: AskNode
}

/** Whether an order that a server built takes what the user didn't agree to, as far as its transaction tells. */
export const takesUnordered = async (built: Built): Promise<boolean> =>
  stakesOtherCoins(built) || sellsDeposit(built) || takesOtherTokens(built)

/** No deposit, withdrawal or claim goes to an exchange: there, it would be sold for whomever the call names. */
const sellsDeposit = ({ tx, isSwap }: Built): boolean => !isSwap && readSwapCall(tx)?.recipient !== undefined

/** Whoever stakes coins pays with those of the transaction. Of fewer, it is something else, and no fee is as high as the stake. */
function stakesOtherCoins({ tx: { value = '0x0' }, order: { sold, units }, isSwap }: Built): boolean {
  if (isSwap || sold !== '') return false
  const coins = readQuantity({ name: 'value', value })
  return coins * 100n < units * 99n || coins > units * 2n
}

/**
 * Tokens have functions of their own that give all away, by names that nobody knows. Vaults and staked coins are tokens,
 * too: these are called to trade themselves.
 */
async function takesOtherTokens({
  networkId,
  tx,
  order: { sold, bought, units, isForOthers = false, isReturn = false },
  isSwap,
  isHeld,
  ask,
}: Built): Promise<boolean> {
  const { to, data = '' } = tx
  if (!to || checkIsEmptyData(data)) return false
  const call = new EVMContractDecoder()
  const [isSold, isBought] = [isSame(sold, to), isSame(bought, to)]
  if (call.isStandardCall({ data })) {
    // Some providers are paid in the token, and pay out by themselves.
    return !isSold || call.parseERC20({ data, value: 0n })?.name !== 'transfer'
  }
  if (readSwapCall(tx) || (!isSwap && readsAsEarnCall(data))) return false
  const isOnOneNetwork = bought !== undefined
  const isPlain = findKnownToken({ networkId, address: to }) !== undefined
  // Only a bridge may have the token burnt.
  if (isPlain && (!isSwap || !isSold || isOnOneNetwork)) return true
  if (!isPlain && !(await isHeld(to))) return false
  if (isSwap && !isSold && !isBought) return true

  const approval = sold && !isSold ? { token: sold, spender: to, amount: units } : undefined
  const tokens = [to, ...(bought === undefined ? [] : [bought])]
  const trial = await askInTime(() => tryCall({ ask, tx, approval, tokens }))
  // What nobody can try out has a warning on its page.
  if (!trial) return false
  const [change = 0n, received = 0n] = trial.changes
  const most = isSold ? units + units / 100n : 0n
  return (!isReturn && -change > most) || (isOnOneNetwork && !isForOthers && received <= 0n)
}
