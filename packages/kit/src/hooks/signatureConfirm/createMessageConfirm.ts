/*
 * Opens the page that confirms a message, either with callbacks or as a promise. The promise form
 * only wraps the other: it fills in the three callbacks itself, which is why its request type
 * leaves them out.
 */
import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EModalRoutes,
  EModalSignatureConfirmRoutes,
  type MessageConfirmParams,
  type ModalSignatureConfirmParamList,
} from '@shared/routes'
import type { AppNavigation } from '../useAppNavigation'

export type MessageConfirmRequest = MessageConfirmParams & {
  /** Opens the confirmation on the stack that is open, and not in a new one. */
  sameModal?: boolean
}

export function createMessageConfirm(navigation: AppNavigation<ModalSignatureConfirmParamList>) {
  const navigationToMessageConfirm = ({ sameModal, ...params }: MessageConfirmRequest): void => {
    const screen = EModalSignatureConfirmRoutes.MessageConfirm
    // `sameModal` is taken off the params beforehand, as it only picks the stack.
    if (sameModal) navigation.push(screen, params)
    else navigation.pushModal(EModalRoutes.SignatureConfirmModal, { screen, params })
  }
  const navigationToMessageConfirmAsync = (
    request: Omit<MessageConfirmRequest, 'onSuccess' | 'onFail' | 'onCancel'>,
  ): Promise<string> =>
    new Promise((resolve, reject) => {
      // Formatted with each request, so the text follows the locale of that moment.
      const refusal = appLocale.intl.formatMessage({ id: ETranslations.feedback_user_rejected })
      const onCancel = () => reject(new KelvraLocalError(refusal))
      // Closing the page has to reject as well, or the caller would wait forever.
      navigationToMessageConfirm({ ...request, onSuccess: resolve, onFail: reject, onCancel })
    })
  return { navigationToMessageConfirm, navigationToMessageConfirmAsync }
}
