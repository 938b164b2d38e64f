/*
 * Writes what the feeds tell about the chosen asset and account into the atoms that hold it. Each
 * update first reads what is active now. An event that doesn't match is not stored, but still
 * serves to clear a held value that belongs to an earlier choice.
 */
import type { ClearinghouseStateResponse } from '@nktkas/hyperliquid/api/info'
import type { ActiveAssetCtxEvent, ActiveAssetDataEvent } from '@nktkas/hyperliquid/api/subscription'
import {
  perpsActiveAccountAtom,
  perpsActiveAccountSummaryAtom,
  perpsActiveAssetAtom,
  perpsActiveAssetCtxAtom,
  perpsActiveAssetDataAtom,
} from '@background/states/atoms'
import { toDecimal } from '@shared/numbers/toDecimal'
import { formatAssetCtx } from '@shared/perps/assets'
import { noteHoldings } from './noteHoldings'

// The feeds go on for a moment after another account or asset was chosen: what isn't the active one's is dropped.

export async function updateActiveAssetCtx({ coin, ctx }: ActiveAssetCtxEvent): Promise<void> {
  const active = await perpsActiveAssetAtom.get()
  const { assetId } = active
  // With GOLD active, a late event for ETH leaves held figures of GOLD alone and clears those of
  // ETH.
  await perpsActiveAssetCtxAtom.set((held) => {
    if (coin && coin === active.coin) return { coin, assetId, ctx: formatAssetCtx(ctx) }
    return held?.coin === active.coin ? held : undefined
  })
}

export async function updateActiveAssetData({ user, ...data }: ActiveAssetDataEvent): Promise<void> {
  const { coin, assetId } = await perpsActiveAssetAtom.get()
  const { accountAddress } = await perpsActiveAccountAtom.get()
  // Only the event's address is put in lower case, so the active account's must be held that way
  // or nothing would match.
  if (accountAddress && coin && data.coin === coin && user.toLowerCase() === accountAddress) {
    await perpsActiveAssetDataAtom.set({ ...data, accountAddress, assetId })
    return
  }
  await perpsActiveAssetDataAtom.set((held) =>
    held?.coin === coin && held.accountAddress === accountAddress ? held : undefined,
  )
}

export async function updateActiveAccountSummary({
  user,
  clearinghouseState,
}: {
  user: string
  clearinghouseState: ClearinghouseStateResponse
}): Promise<void> {
  const { accountAddress } = await perpsActiveAccountAtom.get()
  if (!accountAddress || user.toLowerCase() !== accountAddress) {
    await perpsActiveAccountSummaryAtom.set((held) =>
      held?.accountAddress === accountAddress ? held : undefined,
    )
    return
  }
  // Awaited first: if this fails, the summary keeps its former value.
  await noteHoldings({ accountAddress, clearinghouseState })
  const { marginSummary, crossMarginSummary, crossMaintenanceMarginUsed, withdrawable, assetPositions } =
    clearinghouseState
  const { accountValue, totalMarginUsed, totalNtlPos, totalRawUsd } = marginSummary
  // The total is summed up here from the positions, a missing value counting as 0: 1.5 and -0.5
  // make 1.
  await perpsActiveAccountSummaryAtom.set({
    accountAddress,
    accountValue,
    totalMarginUsed,
    totalNtlPos,
    totalRawUsd,
    crossAccountValue: crossMarginSummary.accountValue,
    crossMaintenanceMarginUsed,
    withdrawable,
    totalUnrealizedPnl: assetPositions
      .reduce((sum, { position }) => sum.plus(position.unrealizedPnl || 0), toDecimal(0))
      .toFixed(),
  })
}
