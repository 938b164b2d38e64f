import type { ObjectRef, TransactionData } from '@mysten/sui/transactions'

/** A version of a coin is used once. Kept payments have it: never to change. */
export const describeRef = ({ objectId, version }: Pick<ObjectRef, 'objectId' | 'version'>): string =>
  `${objectId}:${version}`

/**
 * What a transaction uses up: what pays its fee, and what it takes apart, joins or gives away. Other things that it
 * names may be there for everybody, and stay as they are.
 */
export function listUsedRefs({
  gasData,
  inputs,
  commands,
}: Pick<TransactionData, 'gasData' | 'inputs' | 'commands'>): ObjectRef[] {
  const used = commands.flatMap(({ SplitCoins, MergeCoins, TransferObjects }) => [
    ...(SplitCoins ? [SplitCoins.coin] : []),
    ...(MergeCoins ? [MergeCoins.destination, ...MergeCoins.sources] : []),
    ...(TransferObjects?.objects ?? []),
  ])
  const refs = used.flatMap((argument) => {
    const ref = argument.$kind === 'Input' ? inputs[argument.Input]?.Object?.ImmOrOwnedObject : undefined
    return ref ? [ref] : []
  })
  const named = new Map([...(gasData.payment ?? []), ...refs].map((ref) => [ref.objectId, ref]))
  // What the account has beside its coins is named like one, too, and has no version.
  return [...named.values()].filter(({ version }) => String(version) !== '0')
}
