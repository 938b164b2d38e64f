/*
 * Merges one server answer about perpetuals into an atom for the screens, an atom for deposit
 * tokens and the `simpleDb.perp` record. The version is compared with the stored one before
 * anything is written, because the later write replaces it. On a change, trading keys are removed
 * first, and the account is checked again only once the new settings are stored.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { perpsCommonConfigPersistAtom, perpsDepositTokensAtom } from '@background/states/atoms'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { PerpServerConfig } from '@shared/types/perpsConfig'
import { hyperLiquidErrorResolver } from './hyperLiquidErrorResolver'

const isEqual = (a: unknown, b: unknown) => stableStringify(a) === stableStringify(b)

/** Stores what the server says about perpetuals. What it leaves out stays as it was. */
export async function updatePerpConfig({
  backgroundApi: { serviceHyperliquid, simpleDb },
  referrerConfig: { referrerAddress, referrerRate, agentTTL, referralCode, configVersion },
  customSettings,
  customLocalStorage,
  customLocalStorageV2,
  commonConfig,
  bannerConfig,
  depositTokenConfig,
  hyperLiquidErrorLocales,
}: PerpServerConfig & { backgroundApi: BackgroundApi }): Promise<void> {
  const stored = await simpleDb.perp.getPerpData()
  // An answer without a version counts as unchanged: with 4 stored, a missing version gives 4 and
  // false, while 5 gives true.
  const isNewVersion = (configVersion ?? stored.configVersion) !== stored.configVersion
  if (isNewVersion) {
    await runAndLogFailure('Trading keys could not be removed', () =>
      serviceHyperliquid.removeAllAgentCredentialsAndResetStatus(),
    )
  }
  // These flags and the banner take the answer's value even when it is absent, so an omitted one
  // becomes undefined.
  await perpsCommonConfigPersistAtom.set((state) => {
    const perpConfigCommon = {
      ...state.perpConfigCommon,
      usePerpWeb: commonConfig?.usePerpWeb,
      disablePerp: commonConfig?.disablePerp,
      disablePerpActionPerp: commonConfig?.disablePerpActionPerp,
      ipDisablePerp: commonConfig?.ipDisablePerp,
      perpBannerConfig: bannerConfig,
    }
    // The object is rebuilt on each call, so it is compared by content. While `isOffered` is still
    // unset, equal content is written too.
    const isKnown = state.isOffered && isEqual(perpConfigCommon, state.perpConfigCommon)
    return isKnown ? state : { ...state, perpConfigCommon, isOffered: true }
  })
  await parseDepositConfig(depositTokenConfig)
  // `||` keeps the stored address or code when an empty one arrives, whereas `??` lets a rate of 0
  // replace the old one.
  await simpleDb.perp.setPerpData((data) => ({
    ...data,
    hyperliquidBuilderAddress: referrerAddress || data.hyperliquidBuilderAddress,
    hyperliquidMaxBuilderFee: referrerRate ?? data.hyperliquidMaxBuilderFee,
    agentTTL: agentTTL ?? data.agentTTL,
    referralCode: referralCode || data.referralCode,
    configVersion: configVersion ?? data.configVersion,
    hyperliquidCustomSettings: customSettings ?? data.hyperliquidCustomSettings,
    hyperliquidCustomLocalStorage: customLocalStorage ?? data.hyperliquidCustomLocalStorage,
    hyperliquidCustomLocalStorageV2: customLocalStorageV2 ?? data.hyperliquidCustomLocalStorageV2,
    hyperliquidErrorLocales: hyperLiquidErrorLocales ?? data.hyperliquidErrorLocales,
  }))
  // Read back after the merge, so that an answer without texts still hands the stored ones to the
  // resolver.
  const { hyperliquidErrorLocales = {} } = await simpleDb.perp.getPerpData()
  hyperLiquidErrorResolver.updateLocales(hyperliquidErrorLocales)
  if (isNewVersion) {
    // Screens that are open would know nothing of their account.
    void runAndLogFailure('The account could not be checked', () =>
      serviceHyperliquid.checkPerpsAccountStatus(),
    )
  }
}

/** Which tokens can be deposited, and on which networks. */
export async function parseDepositConfig(config: PerpServerConfig['depositTokenConfig']): Promise<void> {
  // No config keeps the present tokens, but an empty list replaces them with none.
  if (!config) return
  const allTokens = config.flatMap(({ tokens }) => tokens)
  // A token goes by its own `networkId`, not by the entry that lists it. One whose network has no
  // entry is dropped, and a network without tokens gets an empty list.
  const tokens = Object.fromEntries(
    config.map(({ network: { networkId } }) => [
      networkId,
      allTokens.filter((token) => token.networkId === networkId),
    ]),
  )
  await perpsDepositTokensAtom.set((state) => ({ ...state, tokens }))
}
