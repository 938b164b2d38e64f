import { bcs } from '@mysten/sui/bcs'
import type { Argument, TransactionData } from '@mysten/sui/transactions'
import { normalizeSuiAddress } from '@mysten/sui/utils'
import { base64 } from '@scure/base'

const framework = normalizeSuiAddress('0x2')

/** A whole thing of the account that somebody else gets. Missing: the id of the coin that pays the fee. */
type SuiGift = { id?: string; to: string }

/**
 * NFTs, stakes and whole coins that a transaction gives away. What is traded is split off, or goes into a call. To nobody
 * goes what is shared or frozen.
 */
export function listGifts({
  inputs,
  commands,
  sender,
}: Pick<TransactionData, 'inputs' | 'commands' | 'sender'>): SuiGift[] {
  const readAddress = (argument: Argument | undefined): string => {
    const bytes = argument?.$kind === 'Input' ? inputs[argument.Input]?.Pure?.bytes : undefined
    const address = bytes === undefined ? undefined : base64.decode(bytes)
    return address?.length === 32 ? bcs.Address.parse(address) : ''
  }
  const give = (things: Argument[], to: string): SuiGift[] =>
    things.flatMap((thing) => {
      if (thing.$kind === 'GasCoin') return [{ to }]
      const input = thing.$kind === 'Input' ? inputs[thing.Input] : undefined
      if (!input || input.Pure) return []
      const { Object: object, UnresolvedObject: unresolved } = input
      const known = object?.ImmOrOwnedObject ?? object?.Receiving ?? object?.SharedObject ?? unresolved
      return [{ id: known?.objectId, to }]
    })
  const gifts = commands.flatMap(({ TransferObjects, MoveCall }) => {
    if (TransferObjects) return give(TransferObjects.objects, readAddress(TransferObjects.address))
    // The same by a call.
    const isGift = MoveCall?.module === 'transfer' && normalizeSuiAddress(MoveCall.package) === framework
    return isGift ? give(MoveCall.arguments.slice(0, 1), readAddress(MoveCall.arguments[1])) : []
  })
  return gifts.filter(({ to }) => to !== sender)
}
