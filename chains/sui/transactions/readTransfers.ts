import { bcs } from '@mysten/sui/bcs'
import type { Argument, TransactionData } from '@mysten/sui/transactions'
import { normalizeSuiAddress } from '@mysten/sui/utils'
import { base64 } from '@scure/base'

type FunctionName = { package: string; module: string; function: string }

export type SuiTransfer = {
  to: string
  units: bigint
  /** One of the coins that it is taken from. Missing where that is the coin which pays the fee. */
  coinId?: string
  /** What the network checks that coin to be, if the transaction says so. */
  coinType?: string
}

/** It tells what a coin of a certain type is worth, and changes nothing. */
const checkIsCoinCheck = ({ package: address, module, function: name }: FunctionName): boolean =>
  normalizeSuiAddress(address) === normalizeSuiAddress('0x2') && module === 'coin' && name === 'value'

const findPlace = (argument: Argument): string | undefined => {
  if (argument.$kind === 'Result') return `${argument.Result}:0`
  return argument.$kind === 'NestedResult' ? argument.NestedResult.join(':') : undefined
}

type Payments = { payments: SuiTransfer[]; /** It does nothing else. */ isAll: boolean }

/** What a transaction pays, as far as that can be read. */
export function readPayments({
  inputs,
  commands,
  sender,
  gasData: { owner: gasOwner },
}: Pick<TransactionData, 'inputs' | 'commands' | 'sender' | 'gasData'>): Payments {
  const readInput = (argument: Argument) => (argument.$kind === 'Input' ? inputs[argument.Input] : undefined)
  const readPure = (argument: Argument): Uint8Array | undefined => {
    const bytes = readInput(argument)?.Pure?.bytes
    return bytes === undefined ? undefined : base64.decode(bytes)
  }
  const readCoin = (argument: Argument): Pick<SuiTransfer, 'coinId'> | undefined => {
    // What is joined with the coin of somebody else who pays the fee is theirs.
    if (argument.$kind === 'GasCoin') return (gasOwner ?? sender) === sender ? {} : undefined
    const coinId = readInput(argument)?.Object?.ImmOrOwnedObject?.objectId
    return coinId === undefined ? undefined : { coinId }
  }

  /** What was split off, by the command and the place in its result. */
  const parts = new Map<string, Omit<SuiTransfer, 'to'>>()
  const payments: SuiTransfer[] = []
  const coinTypes = new Map<string, string>()
  let isAll = true
  /** Whatever else is done with a part may change its amount. */
  const giveUp = (touched: Argument[] = []) => {
    isAll = false
    for (const argument of touched) parts.delete(findPlace(argument) ?? '')
  }
  for (const [position, { MoveCall, SplitCoins, MergeCoins, TransferObjects }] of commands.entries()) {
    if (SplitCoins) {
      const coin = readCoin(SplitCoins.coin)
      if (!coin) giveUp([SplitCoins.coin])
      for (const [place, amount] of SplitCoins.amounts.map(readPure).entries()) {
        if (!coin || amount?.length !== 8) giveUp()
        else parts.set(`${position}:${place}`, { ...coin, units: BigInt(bcs.u64().parse(amount)) })
      }
    } else if (MergeCoins) {
      const joined = [MergeCoins.destination, ...MergeCoins.sources]
      if (!joined.every(readCoin)) giveUp(joined)
    } else if (TransferObjects) {
      const address = readPure(TransferObjects.address)
      const to = address?.length === 32 ? bcs.Address.parse(address) : undefined
      for (const object of TransferObjects.objects) {
        const part = parts.get(findPlace(object) ?? '')
        if (part && to) payments.push({ ...part, to })
        else giveUp()
      }
    } else {
      const { coinId } = (MoveCall?.arguments[0] && readCoin(MoveCall.arguments[0])) ?? {}
      const [coinType] = MoveCall?.typeArguments ?? []
      if (MoveCall && checkIsCoinCheck(MoveCall) && coinId && coinType) coinTypes.set(coinId, coinType)
      else giveUp(MoveCall?.arguments)
    }
  }
  const typed = payments.map((payment) => ({ ...payment, coinType: coinTypes.get(payment.coinId ?? '') }))
  return { payments: typed, isAll }
}

/** What a transaction pays, if it does nothing else. */
export function readTransfers(data: Parameters<typeof readPayments>[0]): SuiTransfer[] | undefined {
  const { payments, isAll } = readPayments(data)
  return isAll && payments.length > 0 ? payments : undefined
}
