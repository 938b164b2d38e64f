/*
 * Turns the logs of a transaction into a flat list of movements, in log order. Logs are parsed to
 * named events, those that would count a transfer twice are dropped, and the rest go to one of two
 * readers, depending on whether the log is of an NFT. Addresses come out in lower case, so that
 * they can be compared as text.
 */
import type { Log, LogDescription } from 'ethers'
import { isOfNft, parseAssetEvent } from './parseAssetEvent'

export type AssetMove = {
  /** Empty for the native coin. */
  contract: string
  from: string
  to: string
  amount: bigint
  nft?: { tokenId: string; type: 'ERC-721' | 'ERC-1155' }
}

type MoveOfLog = (event: { contract: string; name: string; args: LogDescription['args'] }) => AssetMove[]

const addressOf = (value: unknown) => String(value).toLowerCase()

const readNftMoves: MoveOfLog = ({ contract, name, args }) => {
  const parties = { contract, from: addressOf(args.from), to: addressOf(args.to) }
  if (name === 'Transfer') {
    return [{ ...parties, amount: 1n, nft: { tokenId: String(args.tokenId), type: 'ERC-721' } }]
  }
  // A batch carries two parallel lists, anything else one id and one amount. Ids [5n, 7n] with
  // amounts [1n, 3n] give two moves: 1 of token 5 and 3 of token 7.
  const tokenIds: bigint[] = name === 'TransferBatch' ? [...args.tokenIds] : [args.tokenId]
  const amounts: bigint[] = name === 'TransferBatch' ? [...args.amounts] : [args.amount]
  return tokenIds.map((tokenId, index) => ({
    ...parties,
    amount: amounts[index] ?? 0n,
    nft: { tokenId: String(tokenId), type: 'ERC-1155' },
  }))
}

const readTokenMoves: MoveOfLog = ({ contract, name, args }) => {
  // A side that the event doesn't name is taken to be the contract itself, as when a deposit hands
  // out wrapped coins.
  const { from = contract, to = contract, amount } = args.toObject()
  return name === 'Approval' ? [] : [{ contract, from: addressOf(from), to: addressOf(to), amount }]
}

/** What the logs of one transaction say about who gave what to whom. */
export const readAssetMoves = (logs: readonly Log[]): AssetMove[] => {
  const events = logs.flatMap((log) => {
    const event = parseAssetEvent(log)
    const contract = log.address.toLowerCase()
    return event ? [{ contract, name: event.name, args: event.args, isNft: isOfNft(log) }] : []
  })
  // Some wrapped coins log a transfer as well.
  const transferring = new Set(
    events.filter(({ name }) => name === 'Transfer').map(({ contract }) => contract),
  )
  const isCounted = ({ name, contract }: { name: string; contract: string }) =>
    !['Deposit', 'Withdrawal'].includes(name) || !transferring.has(contract)
  return events
    .filter(isCounted)
    .flatMap((event) => (event.isNft ? readNftMoves(event) : readTokenMoves(event)))
}
