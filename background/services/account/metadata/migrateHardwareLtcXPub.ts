/*
 * Goes once through the stored accounts, converts the extended keys of Litecoin hardware accounts
 * to the form that fits their path, and writes the changed ones together.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { convertLtcXpub } from '@shared/accounts/extendedKeyVersions'
import { IMPL_LTC } from '@shared/networks/chainImpls'

/** Litecoin keys of hardware wallets were once stored in Bitcoin's form, which the servers don't find. */
export async function migrateHardwareLtcXPub({
  backgroundApi: { localDb, simpleDb },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  if ((await simpleDb.appStatus.getRawData())?.fixHardwareLtcXPubMigrated) return
  const { accounts } = await localDb.getAllAccounts()
  const xpubs: Record<string, { xpub: string; xpubSegwit: string }> = {}
  for (const { id: accountId, impl, path, xpub, xpubSegwit } of accounts) {
    // The leading m is dropped: m/84'/2'/0' gives the purpose 84' and the rest 2' and 0'.
    const [, purpose, ...rest] = path.split('/')
    if (impl !== IMPL_LTC || !accountHelpers.isHwAccount({ accountId })) continue
    if (!xpub || xpubSegwit === undefined || !purpose || rest.length === 0) continue
    const converted = convertLtcXpub({ purpose, xpub })
    // A key that has the right form already isn't written again.
    if (converted && converted !== xpub) xpubs[accountId] = { xpub: converted, xpubSegwit: converted }
  }
  if (Object.keys(xpubs).length > 0) await localDb.updateAccountXpub(xpubs)
  // Set after the write, so that a failed one is tried again on the next call.
  await simpleDb.appStatus.setRawData((status) => ({ ...status, fixHardwareLtcXPubMigrated: true }))
}
