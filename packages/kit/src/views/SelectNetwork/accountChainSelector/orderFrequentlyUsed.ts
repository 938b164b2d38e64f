import type { ServerNetwork } from '@shared/types/serverNetwork'

/** The order that the user made stays. Networks on which the account has come to hold something follow. */
export function orderFrequentlyUsed({
  frequentlyUsedItems,
  available,
  chosenOrder = [],
}: {
  frequentlyUsedItems: ServerNetwork[]
  available: ServerNetwork[]
  chosenOrder?: string[]
}): ServerNetwork[] {
  const ordered = chosenOrder.flatMap((id) => available.find((network) => network.id === id) ?? [])
  return [...ordered, ...frequentlyUsedItems.filter(({ id }) => !chosenOrder.includes(id))]
}
