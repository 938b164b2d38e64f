import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'

/** Whoever buys a token that was hidden, or takes it back, looks for it in the account's list. */
export const unhideToken = ({
  backgroundApi: { serviceCustomToken },
  accountId,
  networkId,
  address = '',
}: {
  backgroundApi: BackgroundApi
  accountId?: string
  networkId: string
  address?: string
}): Promise<void> =>
  runAndLogFailure('A token could not be listed again', async () => {
    // Coins can't be hidden.
    if (!accountId || !address) return
    const account = { accountId, networkId }
    const hidden = await serviceCustomToken.getHiddenTokens(account)
    const token = hidden.find((other) => other.address.toLowerCase() === address.toLowerCase())
    if (token) await serviceCustomToken.addToken({ ...account, token })
  })
