import { bcs } from '@mysten/sui/bcs'
import type { Argument, TransactionData } from '@mysten/sui/transactions'
import { normalizeSuiAddress } from '@mysten/sui/utils'
import { base64 } from '@scure/base'

const framework = normalizeSuiAddress('0x2')

/**
 * Whether an order gives a whole thing of the account away: an NFT, a stake, or all of a coin. What is traded is split off,
 * or goes into a call.
 */
export function takesUnordered({
  inputs,
  commands,
  sender,
}: Pick<TransactionData, 'inputs' | 'commands' | 'sender'>): boolean {
  const isWhole = ({ $kind, ...argument }: Argument): boolean =>
    $kind === 'GasCoin' || ('Input' in argument && !inputs[Number(argument.Input)]?.Pure)
  const isOwn = (argument: Argument | undefined): boolean => {
    const bytes = argument?.$kind === 'Input' ? inputs[argument.Input]?.Pure?.bytes : undefined
    const address = bytes === undefined ? undefined : base64.decode(bytes)
    return address?.length === 32 && bcs.Address.parse(address) === sender
  }
  return commands.some(({ TransferObjects, MoveCall }) => {
    if (TransferObjects) return TransferObjects.objects.some(isWhole) && !isOwn(TransferObjects.address)
    // The same by a call. Shared or frozen, it belongs to nobody any more.
    const isGift = MoveCall?.module === 'transfer' && normalizeSuiAddress(MoveCall.package) === framework
    return isGift && MoveCall.arguments.slice(0, 1).some(isWhole) && !isOwn(MoveCall.arguments[1])
  })
}
