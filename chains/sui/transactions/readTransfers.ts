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

/** What a transaction pays, if it does nothing else. */
export function readTransfers({
  inputs,
  commands,
  sender,
  gasData: { owner: gasOwner },
}: Pick<TransactionData, 'inputs' | 'commands' | 'sender' | 'gasData'>): SuiTransfer[] | undefined {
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
  const transfers: SuiTransfer[] = []
  const coinTypes = new Map<string, string>()
  for (const [position, { MoveCall, SplitCoins, MergeCoins, TransferObjects }] of commands.entries()) {
    if (SplitCoins) {
      const coin = readCoin(SplitCoins.coin)
      const amounts = SplitCoins.amounts.map(readPure)
      if (!coin) return undefined
      for (const [place, amount] of amounts.entries()) {
        if (amount?.length !== 8) return undefined
        parts.set(`${position}:${place}`, { ...coin, units: BigInt(bcs.u64().parse(amount)) })
      }
    } else if (MergeCoins) {
      // Joined with what was split off, an amount would be another one.
      if (![MergeCoins.destination, ...MergeCoins.sources].every(readCoin)) return undefined
    } else if (TransferObjects) {
      const address = readPure(TransferObjects.address)
      if (address?.length !== 32) return undefined
      const to = bcs.Address.parse(address)
      for (const object of TransferObjects.objects) {
        const place =
          object.$kind === 'Result'
            ? [object.Result, 0]
            : object.$kind === 'NestedResult'
              ? object.NestedResult
              : []
        const part = parts.get(place.join(':'))
        if (!part) return undefined
        transfers.push({ ...part, to })
      }
    } else {
      const { coinId } = (MoveCall?.arguments[0] && readCoin(MoveCall.arguments[0])) ?? {}
      const [coinType] = MoveCall?.typeArguments ?? []
      if (!MoveCall || !checkIsCoinCheck(MoveCall) || !coinId || !coinType) return undefined
      coinTypes.set(coinId, coinType)
    }
  }
  if (transfers.length === 0) return undefined
  return transfers.map((transfer) => ({ ...transfer, coinType: coinTypes.get(transfer.coinId ?? '') }))
}
