import { passwordPromptPromiseTriggerAtom } from '@background/states/atoms'
import { Toast } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Leaving takes back what a device asks. By then, that has ended the send. */
const takenBackMs = 1000

const isPasscodeAsked = async () =>
  (await passwordPromptPromiseTriggerAtom.get()).passwordPromptPromiseTriggerData !== undefined

/** For who leaves a page that is sending: they may believe that this stops it. Before the signature, it does. */
export async function tellIfGoesOn(
  checkIsOver: () => boolean | Promise<boolean>,
  checkIsSigned: () => boolean | Promise<boolean> = () => true,
): Promise<void> {
  let wasAsked
  do {
    // What waits for its passcode isn't being sent.
    wasAsked = await isPasscodeAsked()
    await wait(takenBackMs)
    if (await checkIsOver()) return
  } while (wasAsked || (await isPasscodeAsked()) || !(await checkIsSigned()))
  Toast.message({ title: appLocale.intl.formatMessage({ id: ETranslations.send_left_midway }) })
}
