import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { ManagementMethod } from './ManagementMethod'

type Success = MessageOf<'Success'>

type NewWallet = {
  passphraseProtection?: boolean
  pinProtection?: boolean
  language?: string
  label?: string
  u2fCounter?: number
}

const newWalletTypes = {
  passphraseProtection: 'boolean',
  pinProtection: 'boolean',
  language: 'string',
  label: 'string',
  u2fCounter: 'number',
} as const

const describeNewWallet = ({
  passphraseProtection,
  pinProtection,
  language,
  label,
  u2fCounter,
}: NewWallet) => ({
  passphrase_protection: passphraseProtection,
  pin_protection: pinProtection,
  language,
  label,
  // Sites refuse a counter that went back, as after a reset.
  u2f_counter: u2fCounter || Math.floor(Date.now() / 1000),
})

type ResetParams = NewWallet & {
  displayRandom?: boolean
  strength?: number
  skipBackup?: boolean
  noBackup?: boolean
  backupType?: number
}

/** Makes a new wallet. */
export class DeviceReset extends ManagementMethod<ResetParams, Success> {
  protected override readonly types = {
    ...newWalletTypes,
    displayRandom: 'boolean',
    strength: 'number',
    skipBackup: 'boolean',
    noBackup: 'boolean',
  } as const

  run() {
    const { displayRandom, strength, skipBackup, noBackup, backupType } = this.payload
    return this.order('ResetDevice', {
      ...describeNewWallet(this.payload),
      display_random: displayRandom,
      strength: strength || 256,
      skip_backup: skipBackup,
      no_backup: noBackup,
      backup_type: backupType,
    })
  }
}

type RecoveryParams = NewWallet & {
  wordCount?: number
  enforceWordlist?: boolean
  type?: number
  /** Only compares what the user has written down. */
  dryRun?: boolean
}

export class DeviceRecovery extends ManagementMethod<RecoveryParams, Success> {
  protected override readonly types = {
    ...newWalletTypes,
    wordCount: 'number',
    enforceWordlist: 'boolean',
    dryRun: 'boolean',
  } as const

  run() {
    const { wordCount, enforceWordlist, type, dryRun } = this.payload
    return this.order('RecoveryDevice', {
      ...describeNewWallet(this.payload),
      word_count: wordCount,
      enforce_wordlist: enforceWordlist,
      type,
      dry_run: dryRun,
    })
  }
}

type SettingsParams = {
  language?: string
  label?: string
  usePassphrase?: boolean
  /** As `getHomeScreenHex` gives it. */
  homescreen?: string
  passphraseSource?: number
  autoLockDelayMs?: number
  displayRotation?: number
  passphraseAlwaysOnDevice?: boolean
  safetyChecks?: number
  experimentalFeatures?: boolean
}

/** Changes what is given and nothing else. */
export class DeviceSettings extends ManagementMethod<SettingsParams, Success> {
  protected override readonly types = {
    language: 'string',
    label: 'string',
    usePassphrase: 'boolean',
    homescreen: 'string',
    passphraseSource: 'number',
    autoLockDelayMs: 'number',
    displayRotation: 'number',
    passphraseAlwaysOnDevice: 'boolean',
    safetyChecks: 'number',
    experimentalFeatures: 'boolean',
  } as const

  override getVersionRange = (): VersionRanges =>
    this.payload.usePassphrase ? { model_zelk: { min: '2.4.0' } } : {}

  run() {
    const { payload } = this
    return this.order('ApplySettings', {
      language: payload.language,
      label: payload.label,
      use_passphrase: payload.usePassphrase,
      homescreen: payload.homescreen,
      _passphrase_source: payload.passphraseSource,
      auto_lock_delay_ms: payload.autoLockDelayMs,
      display_rotation: payload.displayRotation,
      passphrase_always_on_device: payload.passphraseAlwaysOnDevice,
      safety_checks: payload.safetyChecks,
      experimental_features: payload.experimentalFeatures,
    })
  }
}
