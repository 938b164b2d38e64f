/*
 * Asks the background what it costs before an account can hold a token, and hands the answer to a
 * component together with a way to ask again. A failed request becomes a status of its own, so it
 * can't be mistaken for a token without a cost.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { TokenRecord } from '@shared/types/serverToken'

/** What it takes until the account can hold the token; known without a cost, it can already. */
export type TokenActivation =
  | { status: 'failed' }
  | {
      status: 'known'
      cost: Awaited<ReturnType<typeof backgroundApiProxy.serviceCustomToken.getTokenActivationCost>>
    }

async function askForCost(query: {
  accountId: string
  networkId: string
  token: TokenRecord
}): Promise<TokenActivation> {
  try {
    return {
      status: 'known',
      cost: await backgroundApiProxy.serviceCustomToken.getTokenActivationCost(query),
    }
  } catch {
    return { status: 'failed' }
  }
}

export function useTokenActivation({
  accountId,
  networkId,
  token,
}: {
  accountId?: string
  networkId: string
  token?: TokenRecord
}) {
  const { result: activation, run: retryActivation } = usePromiseResult(
    async () => (accountId && token ? askForCost({ accountId, networkId, token }) : undefined),
    [accountId, networkId, token],
    { undefinedResultIfReRun: true },
  )
  // Without an account or a token there is no question, so an answer left from an earlier one
  // isn't passed on either.
  return { activation: accountId && token ? activation : undefined, retryActivation }
}
