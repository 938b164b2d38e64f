import type { ActionContext } from './ActionContext'

/** As the user typed it, if it's the same. */
export function getShownRecipient({
  context: { transferPayload },
  to,
}: {
  context: ActionContext
  to: string
}): string {
  const { originalRecipient } = transferPayload ?? {}
  return originalRecipient?.toLowerCase() === to.toLowerCase() ? originalRecipient : to
}
