/*
 * Lists the settings areas and their rows as plain data, in the order in which they are shown.
 * Titles are translation keys, and a row may name one need; useSettingsConfig drops the rows whose
 * need is not met and turns the keys into text. A row either brings its own component or an
 * onPress that receives the settings navigation. Nothing here reads state, so the table can be
 * built when the module loads.
 */
import type { IconName } from '@components/index'
import { openReferFriends } from '@kit/hooks/useReferFriends'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  ELyskaCardRoutes,
  EManualBackupRoutes,
  EModalDorvekRoutes,
  EModalRoutes,
  EModalSettingRoutes,
  EOnboardingPages,
  EOnboardingPagesV2,
  EVudadPages,
} from '@shared/routes'
import { changePassword } from '../actions/changePassword'
import { AddressBookListItem } from '../rows/AddressBookListItem'
import { AutoLockListItem } from '../rows/AutoLockListItem'
import { BiologyAuthListItem } from '../rows/BiologyAuthListItem'
import { BTCFreshAddressListItem } from '../rows/BTCFreshAddressListItem'
import { CleanDataListItem } from '../rows/CleanDataListItem'
import { ClearAppCacheListItem } from '../rows/ClearAppCacheListItem'
import { CurrencyListItem } from '../rows/CurrencyListItem'
import { DeviceManagementListItem } from '../rows/DeviceManagementListItem'
import { ExportLogsListItem } from '../rows/ExportLogsListItem'
import { KelvraIdListItem } from '../rows/KelvraIdListItem'
import { LanguageListItem } from '../rows/LanguageListItem'
import { ListVersionItem } from '../rows/ListVersionItem'
import { LockNowListItem } from '../rows/LockNowListItem'
import { ThemeListItem } from '../rows/ThemeListItem'
import type { SettingsRowAction } from './SettingsSectionConfig'

/** What some rows are of no use without. */
export type SettingsNeed =
  | 'password'
  | 'biometrics'
  | 'bitcoin'
  | 'addressTypes'
  | 'nfc'
  | 'perps'
  | 'cloudDrive'
  | 'previousVersion'

/**
 * The same two kinds of action as a finished row, but with a key for a title. A row without needs
 * is shown to everyone; one with needs waits for the entry of that name in the record
 * useSettingsConfig builds. A new need therefore has to be answered there too, or that record no
 * longer compiles.
 */
type RowSource = SettingsRowAction & { title: ETranslations; icon: IconName; needs?: SettingsNeed }
/**
 * Has no needs of its own: a section is not dropped even when all its rows are. Each section below
 * keeps at least one row without a need, so none turns up empty.
 */
type SectionSource = { name: string; title: ETranslations; icon: IconName; rows: readonly RowSource[] }

/**
 * Moving an entry moves it on screen, as filtering keeps the order. The names identify pages and
 * are not translated, so they stay the same in every language.
 */
export const settingsSections: readonly SectionSource[] = [
  {
    name: 'SettingsPreferences',
    title: ETranslations.settings_preferences,
    icon: 'SliderHorOutline',
    rows: [
      { title: ETranslations.global_language, icon: 'GlobusOutline', Row: LanguageListItem },
      { title: ETranslations.settings_currency, icon: 'DollarOutline', Row: CurrencyListItem },
      { title: ETranslations.settings_theme, icon: 'LightBulbOutline', Row: ThemeListItem },
      {
        title: ETranslations.notifications_title,
        icon: 'BellOutline',
        // A plain push stays within the settings routes, which is why it takes an
        // EModalSettingRoutes value and no nested screen.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingNotifications),
      },
      { title: ETranslations.address_book_title, icon: 'Notebook1Outline', Row: AddressBookListItem },
      {
        title: ETranslations.settings_sites_follow_account,
        icon: 'CompassOutline',
        // Needs nothing, so it stays in the list whatever the services answer.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingAlignPrimaryAccount),
      },
      {
        title: ETranslations.global_perp,
        icon: 'InfinityOutline',
        needs: 'perps',
        // Shown when perps are not disabled and, if the tab shows the web version, the user can
        // also choose the page.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingPerpUserConfig),
      },
    ],
  },
  {
    name: 'SettingsSecurity',
    title: ETranslations.settings_security,
    icon: 'Shield2CheckOutline',
    rows: [
      {
        title: ETranslations.settings_lock_now,
        icon: 'LockOutline',
        needs: 'password',
        Row: LockNowListItem,
      },
      {
        title: ETranslations.settings_auto_lock,
        icon: 'ClockAlertOutline',
        needs: 'password',
        Row: AutoLockListItem,
      },
      {
        title: ETranslations.global_biometric,
        icon: 'TouchIdSolid',
        needs: 'biometrics',
        Row: BiologyAuthListItem,
      },
      {
        title: ETranslations.global_change_passcode,
        icon: 'PasswordOutline',
        // Has no need for a password, unlike its neighbours: with none set the row still stands,
        // as the test of useSettingsConfig expects. The navigation argument is left unused, since
        // changePassword takes care of its own steps.
        onPress: () => tryWithToast(changePassword),
      },
      {
        title: ETranslations.settings_protection,
        icon: 'ShieldKeyholeOutline',
        needs: 'password',
        // Tied to a password being set, like the lock rows, and so hidden together with them.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingProtectModal),
      },
      {
        title: ETranslations.settings_signature_record,
        icon: 'SignatureOutline',
        // Leads to the record of signatures and is shown with or without a password.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingSignatureRecordModal),
      },
      {
        title: ETranslations.global_device_management,
        icon: 'StorageOutline',
        Row: DeviceManagementListItem,
      },
    ],
  },
  {
    name: 'SettingsBackup',
    title: ETranslations.settings_backup,
    icon: 'ArchiveBoxOutline',
    rows: [
      {
        title: ETranslations.onboarding_import_tab_phrase,
        icon: 'ChecklistBoxOutline',
        // pushModal leaves the settings routes for another modal, so it names the modal first and
        // the screen inside it second. A plain push would not fit here, as the screen is not one
        // of EModalSettingRoutes.
        onPress: (navigation) =>
          navigation.pushModal(EModalRoutes.ManualBackupModal, {
            screen: EManualBackupRoutes.ManualBackupSelectWallet,
          }),
      },
      { title: ETranslations.vudad_kelvra_id, icon: 'PeopleOutline', Row: KelvraIdListItem },
      {
        title: ETranslations.settings_google_drive_backup,
        icon: 'CloudOutline',
        needs: 'cloudDrive',
        // Goes through the onboarding helper and not the navigation it is given. The need
        // cloudDrive follows supportCloudBackup, so the row is absent where cloud backup is not
        // supported.
        onPress: () => openOnboardingPage({ screen: EOnboardingPagesV2.ICloudBackup }),
      },
      {
        title: ETranslations.vudad_transfer_move,
        icon: 'PhoneOutline',
        // Opens the transfer screen of its own modal; no need is named, so the row does not depend
        // on being logged in.
        onPress: (navigation) =>
          navigation.pushModal(EModalRoutes.VudadModal, { screen: EVudadPages.VudadTransfer }),
      },
      {
        title: ETranslations.v4_migration_title,
        icon: 'WalletOutline',
        needs: 'previousVersion',
        // Shown if the migration service finds a V4 database. If that check fails it counts as no,
        // and the row is hidden.
        onPress: (navigation) =>
          navigation.pushModal(EModalRoutes.OnboardingModal, {
            screen: EOnboardingPages.V4MigrationGetStarted,
          }),
      },
      {
        title: ETranslations.lyska_card,
        icon: 'ContactlessOutline',
        needs: 'nfc',
        // Hidden where useHasNfc says no, as the need nfc is taken straight from that hook.
        onPress: (navigation) =>
          navigation.pushModal(EModalRoutes.LyskaCardModal, { screen: ELyskaCardRoutes.LyskaCardHome }),
      },
      {
        title: ETranslations.dorvek_plate,
        icon: 'DotGridOutline',
        // Unlike the card row above it, this one has no need and is shown with or without NFC.
        onPress: (navigation) =>
          navigation.pushModal(EModalRoutes.DorvekModal, { screen: EModalDorvekRoutes.BackupWallet }),
      },
    ],
  },
  {
    name: 'SettingsNetworks',
    title: ETranslations.global_networks,
    icon: 'BranchesOutline',
    rows: [
      {
        title: ETranslations.settings_custom_networks,
        icon: 'PlusLargeOutline',
        // This row and the next have no needs, which keeps the section filled even when there are
        // no Bitcoin networks, address types or older data.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingCustomNetwork),
      },
      {
        title: ETranslations.settings_custom_rpc,
        icon: 'BezierNodesOutline',
        // A page of its own, apart from the one for custom networks, though both are settings
        // routes.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingCustomRPC),
      },
      {
        title: ETranslations.settings_export_network_config_label,
        icon: 'ShareOutline',
        needs: 'previousVersion',
        // Shares its need with the V4 migration row in the backup section, so the two appear and
        // vanish together.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingExportCustomNetworkConfig),
      },
      {
        title: ETranslations.address_type_selector_title,
        icon: 'QrCodeOutline',
        needs: 'addressTypes',
        // Shown when at least one network with address types is found: a list of length 0 hides
        // the row, a length of 1 is enough.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingAccountDerivationModal),
      },
      {
        title: ETranslations.settings_fresh_address,
        icon: 'RefreshCwOutline',
        needs: 'bitcoin',
        Row: BTCFreshAddressListItem,
      },
      {
        title: ETranslations.settings_spend_dust_utxo,
        icon: 'CoinsOutline',
        needs: 'bitcoin',
        // The need bitcoin is met by a mainnet or a testnet network, so either of them brings up
        // this row and the fresh address row.
        onPress: (navigation) => navigation.push(EModalSettingRoutes.SettingSpendUTXOModal),
      },
    ],
  },
  {
    name: 'SettingsAppData',
    title: ETranslations.settings_app_data,
    icon: 'StorageOutline',
    rows: [
      { title: ETranslations.settings_clear_cache, icon: 'ArchiveBoxOutline', Row: ClearAppCacheListItem },
      { title: ETranslations.settings_clear_data, icon: 'DeleteOutline', Row: CleanDataListItem },
    ],
  },
  {
    name: 'SettingsAbout',
    title: ETranslations.settings_about,
    icon: 'InfoCircleOutline',
    rows: [
      { title: ETranslations.settings_version, icon: 'PhoneOutline', Row: ListVersionItem },
      { title: ETranslations.settings_export_logs, icon: 'ShareOutline', Row: ExportLogsListItem },
      { title: ETranslations.referral_title, icon: 'GiftOutline', onPress: openReferFriends },
    ],
  },
]
