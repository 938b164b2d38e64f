/*
 * Brings the tokens that the old state lists per network and account over to the accounts that
 * replaced them. Each old account id is translated through the stored migration results, so
 * accounts have to be moved before this runs. The tokens are built account by account, gathered in
 * one list and saved with a single call at the end.
 */
import { readV4List } from '@background/dbs/v4/openFormats'
import type { OwnedCustomToken } from '@background/dbs/simple/customTokenRecords'
import { ECustomTokenStatus } from '@shared/enums/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { buildTokenListMapKey } from '@shared/tokens/tokenKeys'
import { describeUnreadable } from '../V4MigrationRun'
import type { V4MigrationRun } from '../V4MigrationRun'
import { attempt } from './attempt'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

export class V4MigrationForCustomTokens extends V4MigrationManagerBase {
  /** Of accounts that have moved. */
  async convertV4CustomTokensToV5({ run }: { run: V4MigrationRun }): Promise<void> {
    const { serviceCustomToken, simpleDb } = this.backgroundApi
    const accountTokens = (await this.v4dbHubs.v4stateDb.stateData)?.tokens?.accountTokens
    if (!isPlainObject(accountTokens)) return
    const tokens: OwnedCustomToken[] = []
    for (const [networkId, accounts] of Object.entries(accountTokens)) {
      for (const [v4accountId, list] of Object.entries(isPlainObject(accounts) ? accounts : {})) {
        const accountId = await simpleDb.v4MigrationResult.getV5AccountIdByV4AccountId({ v4accountId })
        // An account without a counterpart here is passed over, and its tokens get no entry in the
        // run's list at this point.
        if (!accountId) continue
        const step = { manager: this, run, kind: 'tokens', name: '' } as const
        const found = await attempt(step, () => this.buildTokens({ run, networkId, accountId, list }))
        // A failed attempt gives nothing to add, and the tokens gathered so far are kept.
        tokens.push(...(found ?? []))
      }
    }
    if (tokens.length > 0) await serviceCustomToken.saveTokens({ tokens })
  }

  private async buildTokens({
    run,
    networkId,
    accountId,
    list,
  }: {
    run: V4MigrationRun
    networkId: string
    accountId: string
    list: unknown
  }): Promise<OwnedCustomToken[]> {
    const { serviceAccount, simpleDb } = this.backgroundApi
    const account = { networkId, accountId }
    // This value identifies the owner in the stored token and goes into its key, so without it no
    // token can be built.
    const accountXpubOrAddress = await serviceAccount.getAccountXpubOrAddress(account)
    if (!accountXpubOrAddress) return []
    // Tokens that the user has hidden in this app are left out below, compared without regard to
    // case, so the migration does not bring them back.
    const hidden = await simpleDb.customTokens.getHiddenTokens({ ...account, accountXpubOrAddress })
    const { items, skipped } = readV4List({ format: 'accountToken', list })
    if (skipped > 0) run.notMoved.push({ kind: 'tokens', name: '', reason: describeUnreadable(skipped) })
    // Each token gives either an empty array, which drops it, or one record.
    return items.flatMap(({ address, name, symbol, decimals }) => {
      // The native coin is in every list.
      if (!address || hidden.some((token) => token.address.toLowerCase() === address.toLowerCase())) return []
      // Amounts would be wrong by powers of ten.
      if (!symbol || decimals === undefined) {
        // Zero decimals are valid and pass, since the test is against undefined; an empty symbol
        // does not. The entry is named by the symbol or, failing that, by the address.
        const reason = { key: ETranslations.v4_migration_left_damaged }
        run.notMoved.push({ kind: 'tokens', name: symbol || address, reason })
        return []
      }
      const place = { networkId, accountAddress: accountXpubOrAddress, tokenAddress: address }
      return {
        ...account,
        $key: buildTokenListMapKey(place),
        accountXpubOrAddress,
        tokenStatus: ECustomTokenStatus.Custom,
        address,
        name: name || symbol,
        symbol,
        decimals,
        logoURI: '',
        isNative: false,
        riskLevel: 0,
      }
    })
  }
}
