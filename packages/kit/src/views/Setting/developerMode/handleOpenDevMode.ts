import { devSettingsPersistAtom } from '@background/states/atoms'
import { Dialog } from '@components/index'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { afterPassword } from '../actions/afterPassword'

const neededPresses = 10
const longestPauseMs = 1000

let presses = 0
let lastPressAt = 0

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/**
 * Developers may name other servers, which the wallet believes from then on. Who has no passcode yet sets one first: else
 * whoever holds the phone could prepare it for wallets that are still to come.
 */
const turnOn = () =>
  afterPassword(async () => {
    await devSettingsPersistAtom.set((state) => ({ ...state, enabled: true }))
  }, EReasonForNeedPassword.DeveloperMode)

/** The first press copies the version. Who goes on pressing is asked whether they want developer mode. */
export function handleOpenDevMode(copyVersion: () => unknown): void {
  presses = checkIsRecent(lastPressAt, longestPauseMs) ? presses + 1 : 1
  lastPressAt = Date.now()
  if (presses === 1) copyVersion()
  if (presses < neededPresses) return
  presses = 0
  Dialog.show({
    icon: 'CodeOutline',
    title: format(ETranslations.settings_developer_mode_title),
    description: format(ETranslations.settings_developer_mode_desc),
    onConfirmText: format(ETranslations.global_enable),
    onConfirm: () => void turnOn(),
  })
}
