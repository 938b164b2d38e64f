/*
 * Copies text to the clipboard, reads it, and empties it after a paste, with toasts that tell the
 * outcome. Copying and the paste handler wait a moment before they write, and the toast about
 * clearing follows later still. The functions stand in one object outside React, so the hook hands
 * out the same ones at each render and needs no provider.
 */
import { platform } from '@platform/index'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { Toast } from '../toast/Toast'

/** Time for the press's own animation, which a system's message about the clipboard would interrupt. */
const writeDelayMs = 200
const clearDelayMs = 100
const clearedToastDelayMs = 250

/**
 * Shared by all callers: a second clearing within 250 ms replaces the pending toast, so one shows
 * and not two.
 */
let clearedToast: ReturnType<typeof setTimeout> | undefined

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

async function copyText(text: string, i18nKey = ETranslations.global_copied, showToast = true) {
  // Empty text ends here, without a write or a toast.
  if (!text) return
  await wait(writeDelayMs)
  try {
    await platform.clipboard.write(text)
    if (showToast) Toast.success({ title: format(i18nKey) })
  } catch {
    // `showToast` silences success alone; a failed copy is told in any case.
    Toast.error({ title: format(ETranslations.feedback_copy_failed) })
  }
}

/** Secrets shouldn't stay where other apps can read them. */
async function clearText() {
  try {
    await platform.clipboard.write('')
  } catch {
    // Nothing was cleared, so no toast may say that it was.
    return
  }
  clearTimeout(clearedToast)
  clearedToast = setTimeout(
    () => Toast.success({ title: format(ETranslations.feedback_pasted_and_cleared) }),
    clearedToastDelayMs,
  )
}

type PasteEvent = { clipboardData: Pick<DataTransfer, 'getData'> | null }

async function onPasteClearText({ clipboardData }: PasteEvent) {
  // The event is read before the wait, as a browser gives out its clipboard data only while the
  // event is handled. A paste of nothing but blanks clears nothing.
  if (!clipboardData?.getData('text/plain').trim()) return
  await wait(clearDelayMs)
  await clearText()
}

const clipboard = {
  copyText,
  clearText,
  onPasteClearText,
  getClipboard: async () => (await platform.clipboard.read()).trim(),
  supportPaste:
    platform.clipboard.canRead && !platformEnv.isExtensionUiPopup && !platformEnv.isExtensionUiSidePanel,
}

export const useClipboard = () => clipboard
