import { ECustomTokenStatus } from '@shared/enums/tokenList'
import { buildTokenListMapKey } from '@shared/tokens/tokenKeys'
import type { AccountToken } from '@shared/types/serverToken'

export type CustomToken = AccountToken & { tokenStatus?: ECustomTokenStatus }

/** With the account that it belongs to: its extended public key or, without one, its address. */
export type OwnedCustomToken = CustomToken & { accountXpubOrAddress?: string | null }

/** Symbols by token key, by account key. */
type SymbolMap = Record<string, Record<string, string>>

export type CustomTokens = {
  /** By token key: every token that the user has added or hidden. */
  tokens: Record<string, CustomToken>
  hiddenMap: SymbolMap
  customMap: SymbolMap
}

const ownerMark = '__account:'

/** Whether a token is added or hidden isn't part of its key. */
export function buildTokenKey({
  networkId,
  accountXpubOrAddress,
  address,
}: Pick<OwnedCustomToken, 'networkId' | 'accountXpubOrAddress' | 'address'>): string | null {
  if (!networkId) return null
  return buildTokenListMapKey({
    networkId,
    accountAddress: accountXpubOrAddress ?? '',
    tokenAddress: address,
  })
}

export function buildAccountKey({
  networkId,
  accountXpubOrAddress,
}: {
  networkId?: string
  accountXpubOrAddress?: string | null
}): string | null {
  return networkId && accountXpubOrAddress ? `${networkId}${ownerMark}${accountXpubOrAddress}` : null
}

/** Whose it is: the other way round. */
export const readOwner = (accountKey: string): string =>
  accountKey.slice(accountKey.indexOf(ownerMark) + ownerMark.length)

/** Files a token under its status and takes it out of the other. Changes the given value. */
export function setTokenToRawData({
  rawData,
  token,
}: {
  rawData: CustomTokens
  token: OwnedCustomToken
}): void {
  const tokenKey = buildTokenKey(token)
  if (!tokenKey) return
  const { accountXpubOrAddress, ...record } = token
  rawData.tokens[tokenKey] = record

  const accountKey = buildAccountKey({ networkId: token.networkId, accountXpubOrAddress })
  if (!accountKey) return
  const isHidden = token.tokenStatus === ECustomTokenStatus.Hidden
  const [map, otherMap] = isHidden
    ? [rawData.hiddenMap, rawData.customMap]
    : [rawData.customMap, rawData.hiddenMap]
  delete otherMap[accountKey]?.[tokenKey]
  map[accountKey] = { ...map[accountKey], [tokenKey]: token.symbol }
}
