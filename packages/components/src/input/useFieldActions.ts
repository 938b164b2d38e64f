import { useState } from 'react'
import { useIntl } from 'react-intl'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { useClipboard } from '../system/useClipboard'
import { Toast } from '../toast/Toast'
import type { InputAddOnProps } from './InputAddOnItem'

export type FieldActionProps = {
  /** A button that empties the field. */
  allowClear?: boolean
  /** A button that fills the field from the clipboard. */
  allowPaste?: boolean
  /** For secrets: they don't stay where other apps can read them. */
  clearClipboardOnPaste?: boolean
  /** A button that fills the field from a QR code. */
  allowScan?: boolean
  startScanQrCode?: () => Promise<{ raw?: string } | undefined>
  /** A button that shows and hides a secret. */
  allowSecureTextEye?: boolean
  /** Who holds this itself is told by `onSecureTextEntryChange`. */
  secureTextEntry?: boolean
  onSecureTextEntryChange?: (isHidden: boolean) => void
}

type Field = FieldActionProps & {
  value: string
  isOff: boolean
  change: (text: string) => void
  focus: () => void
}

const isCancelled = (error: unknown) =>
  errorHelpers.isErrorByClassName({ error, className: EKelvraErrorClassNames.KelvraErrorScanQrCodeCancel })

/** The buttons that a field brings along, and whether its text is hidden. */
export function useFieldActions({ value, isOff, change, focus, ...props }: Field) {
  const { allowClear, allowPaste, clearClipboardOnPaste, allowScan, startScanQrCode } = props
  const { allowSecureTextEye = false, secureTextEntry, onSecureTextEntryChange } = props
  const intl = useIntl()
  const { getClipboard, clearText, supportPaste } = useClipboard()
  const [isHidden, setIsHidden] = useState(true)
  const isSecret = secureTextEntry ?? (allowSecureTextEye && isHidden)

  const clear = () => {
    change('')
    focus()
  }
  const paste = async () => {
    try {
      const text = await getClipboard()
      if (!text) return
      change(text)
      if (clearClipboardOnPaste) await clearText()
    } catch {
      Toast.error({ title: intl.formatMessage({ id: ETranslations.feedback_paste_failed }) })
    }
  }
  const scan = async () => {
    try {
      const text = (await startScanQrCode?.())?.raw
      if (text) change(text)
    } catch (error) {
      if (!isCancelled(error)) throw error
    }
  }
  const toggle = () => {
    setIsHidden(!isSecret)
    onSecureTextEntryChange?.(!isSecret)
  }

  const action = (
    id: ETranslations,
    iconName: InputAddOnProps['iconName'],
    onPress: () => unknown,
  ): InputAddOnProps => ({
    'aria-label': intl.formatMessage({ id }),
    iconName,
    iconColor: '$iconSubdued',
    onPress,
  })
  const canChange = !isOff
  const addOns = [
    allowClear && canChange && value && action(ETranslations.global_clear, 'CrossedSmallSolid', clear),
    allowSecureTextEye &&
      (isSecret
        ? action(ETranslations.form_show_text, 'EyeOutline', toggle)
        : action(ETranslations.form_hide_text, 'EyeOffOutline', toggle)),
    allowPaste &&
      supportPaste &&
      canChange &&
      !value &&
      action(ETranslations.send_to_paste_tooltip, 'ClipboardOutline', paste),
    allowScan && canChange && action(ETranslations.send_to_scan_tooltip, 'ScanOutline', scan),
  ]
  return { isSecret, addOns: addOns.filter((addOn) => typeof addOn === 'object') }
}
