import { randomBytes } from '@noble/hashes/utils.js'
import { swapSlippageAutoValue } from '@shared/constants/swap'
import type { EAlignPrimaryAccountMode } from '@shared/enums/alignPrimaryAccountMode'
import { EHardwareTransportType } from '@shared/enums/hardwareTransportType'
import { ESwapSlippageSegmentKey } from '@shared/enums/swap'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import type { CurrencyRate } from '@shared/types/currencyRate'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export type SettingsPersist = {
  /** Tells this installation from others. */
  instanceId: string
  /** This installation's own key for texts that it keeps as secure items. */
  sensitiveEncodeKey: string
  theme: 'system' | 'light' | 'dark'
  locale: 'system' | LocaleCode
  /** In which values are shown. */
  currencyInfo: { id: string; symbol: string }
  isBiologyAuthSwitchOn: boolean
  /** The password is asked for again, also while the app remembers it. */
  protectCreateTransaction: boolean
  protectCreateOrRemoveWallet: boolean
  /** Each payment to a Bitcoin account gets an address of its own. */
  enableBTCFreshAddress: boolean
  spendDustUTXO: boolean
  inscriptionProtection: boolean
  isFilterScamHistoryEnabled: boolean
  isFilterLowValueHistoryEnabled: boolean
  /** The send page offers the field for hex data. */
  isCustomTxMessageEnabled: boolean
  /** Coins go to saved addresses only. */
  transferAllowList?: boolean
  hardwareTransportType: EHardwareTransportType
  hiddenWalletImmediately: boolean
  showAddHiddenInWalletSidebar: boolean
  alignPrimaryAccountMode?: EAlignPrimaryAccountMode
  reviewControl?: boolean
  /** A swap and the approval before it are confirmed together. */
  swapBatchApproveAndSwap: boolean
}

export const initialSettings: SettingsPersist = {
  instanceId: '',
  sensitiveEncodeKey: '',
  theme: 'system',
  locale: 'system',
  currencyInfo: { id: 'usd', symbol: '$' },
  isBiologyAuthSwitchOn: false,
  protectCreateTransaction: false,
  protectCreateOrRemoveWallet: false,
  enableBTCFreshAddress: true,
  spendDustUTXO: false,
  inscriptionProtection: true,
  isFilterScamHistoryEnabled: true,
  isFilterLowValueHistoryEnabled: false,
  isCustomTxMessageEnabled: false,
  hardwareTransportType: EHardwareTransportType.BLE,
  hiddenWalletImmediately: true,
  showAddHiddenInWalletSidebar: true,
  swapBatchApproveAndSwap: true,
}

export const { target: settingsPersistAtom, use: useSettingsPersistAtom } = globalAtom<SettingsPersist>({
  name: EAtomNames.settingsPersistAtom,
  initialValue: initialSettings,
  persist: true,
  complete: (settings) =>
    settings.instanceId && settings.sensitiveEncodeKey
      ? settings
      : {
          ...settings,
          instanceId: settings.instanceId || generateUUID(),
          sensitiveEncodeKey: settings.sensitiveEncodeKey || bytesHelpers.bytesToHex(randomBytes(32)),
        },
})

export const { target: settingsValuePersistAtom, use: useSettingsValuePersistAtom } = globalAtom({
  name: EAtomNames.settingsValuePersistAtom,
  initialValue: { hideValue: false },
  persist: true,
})

/** Settings that end with the app. */
export const { target: settingsAtom, use: useSettingsAtom } = globalAtom<{
  /** What a swap buys goes to another address than the one that pays. */
  swapToAnotherAccountSwitchOn: boolean
  /** The swap form offers that. */
  swapEnableRecipientAddress: boolean
  swapSlippagePercentageMode: ESwapSlippageSegmentKey
  /** Percent, for the mode `CUSTOM`. */
  swapSlippagePercentageCustomValue: number
}>({
  name: EAtomNames.settingsAtom,
  initialValue: {
    swapToAnotherAccountSwitchOn: false,
    swapEnableRecipientAddress: false,
    swapSlippagePercentageMode: ESwapSlippageSegmentKey.AUTO,
    swapSlippagePercentageCustomValue: swapSlippageAutoValue,
  },
})

/** When the user last did something, in milliseconds; the app locks by it. Nobody can set back the `uptime`. */
export const { target: settingsLastActivityAtom, use: useSettingsLastActivityAtom } = globalAtom({
  name: EAtomNames.settingsLastActivityAtom,
  initialValue: { time: 0, uptime: 0 },
})

/** By currency id. */
export const { target: currencyPersistAtom, use: useCurrencyPersistAtom } = globalAtom<{
  currencyMap: Record<string, CurrencyRate>
}>({ name: EAtomNames.currencyPersistAtom, initialValue: { currencyMap: {} }, persist: true })
