import { EPasswordPromptType, EReasonForNeedPassword } from '@shared/enums/password'
import type { ExplainedReason } from '@shared/enums/password'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { refuseIfLeft } from '@shared/errors/refuseIfLeft'
import { wait, waitByClock } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ensureSensitiveTextEncoded } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appIsLockedAtom, v4migrationAtom } from '@background/states/atoms'
import type { PasswordPromptTriggerData } from '@background/states/atoms'
import { passwordPromptTTL } from './createPasswordPrompt'
import { whenUnlocked } from './whenUnlocked'

/** Until the dialog is gone from the screen. */
const PAUSE_AFTER_ANSWER_MS = 600

/** The page that asks may be closed by now, maybe by somebody else who left the question to the owner. */
const descriptions: Record<ExplainedReason, ETranslations | undefined> = {
  CreateOrRemoveWallet: ETranslations.auth_passcode_adding_desc,
  RemoveWallet: ETranslations.auth_passcode_removing_desc,
  CreateTransaction: ETranslations.auth_passcode_signing_desc,
  PayAnybody: ETranslations.auth_passcode_signing_desc,
  Trade: ETranslations.auth_passcode_signing_desc,
  RevealSecret: ETranslations.auth_passcode_secret_desc,
  ChangeProtection: ETranslations.auth_passcode_protection_desc,
  DeveloperMode: ETranslations.auth_passcode_developer_desc,
  DeleteBackup: ETranslations.auth_passcode_deleting_backups_desc,
  DeleteKelvraId: ETranslations.auth_passcode_deleting_id_desc,
  // These lose nothing, and need no explanation.
  LightningNetworkAuth: undefined,
  Default: undefined,
}

type DialogProps = NonNullable<PasswordPromptTriggerData['dialogProps']>

export type PasswordPromptOptions = {
  /** Whether whoever began it still has it before them. Missing: it has just been pressed. */
  isWanted?: () => boolean
} & (
  | { reason?: ExplainedReason; dialogProps?: DialogProps }
  | { reason: EReasonForNeedPassword.Security; dialogProps: DialogProps & { description: string } }
)

export type PasswordAnswer = { password: EncodedSensitiveText }

/** The remembered password where it will do, else the user's answer. To be called for one caller at a time. */
export async function promptPasswordVerify({
  backgroundApi: { servicePassword, servicePromise, serviceV4Migration },
  reason,
  dialogProps,
  isWanted = () => true,
}: PasswordPromptOptions & { backgroundApi: BackgroundApi }): Promise<PasswordAnswer> {
  const { isProcessing } = await v4migrationAtom.get()
  const migrationPassword = isProcessing ? await serviceV4Migration.getMigrationPasswordV5() : undefined
  if (migrationPassword) return toAnswer(migrationPassword)

  const mustReenter = await servicePassword.isAlwaysReenterPassword(reason)
  if (!servicePassword.getCachedPassword()) {
    // The owner would be asked right after unlocking, for what somebody else may have begun.
    if (mustReenter && (await appIsLockedAtom.get())) throw new PasswordPromptDialogCancel()
    await waitForUnlock()
  }
  const cachedPassword = servicePassword.getCachedPassword()
  if (cachedPassword && !mustReenter) return toAnswer(cachedPassword)

  const isPasswordSet = await servicePassword.checkPasswordSet()
  refuseIfLeft(isWanted)
  let idNumber = 0
  const answer = new Promise<{ password: string }>((resolve, reject) => {
    idNumber = servicePromise.createCallback({ resolve, reject })
  })
  const type = isPasswordSet ? EPasswordPromptType.PASSWORD_VERIFY : EPasswordPromptType.PASSWORD_SETUP
  const shown = servicePassword.showPasswordPromptDialog({
    idNumber,
    type,
    dialogProps: dialogProps ?? (isPasswordSet ? describeReason(reason) : undefined),
  })
  const [{ password }] = await Promise.all([answer, shown])
  const result = toAnswer(password)
  await wait(PAUSE_AFTER_ANSWER_MS)
  return result
}

function describeReason(reason?: EReasonForNeedPassword): DialogProps | undefined {
  const id = reason && reason !== EReasonForNeedPassword.Security ? descriptions[reason] : undefined
  return id && { description: appLocale.intl.formatMessage({ id }) }
}

/** Beneath the lock page a dialog gets no keyboard, and whoever unlocks has mostly answered it. */
async function waitForUnlock(): Promise<void> {
  if (!(await appIsLockedAtom.get())) return
  await Promise.race([whenUnlocked(), waitByClock(passwordPromptTTL)])
  if (await appIsLockedAtom.get()) throw new PasswordPromptDialogCancel()
}

function toAnswer(password: string): PasswordAnswer {
  ensureSensitiveTextEncoded(password)
  return { password }
}
