/*
 * Opens the identity check dialog from an action record. It is a plain function that can't use
 * hooks, so its texts come from `appLocale` at the moment of the call. The link decides the
 * buttons: with one, Continue opens it and the other button reads Cancel; without one, only "Got
 * it" remains.
 */
import { Dialog, isIconName } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { openUrlExternal } from '@shared/links/openUrl'
import type { EarnActionRecord } from '@shared/types/earnText'
import { ActionPopupContent } from './ActionPopupContent'

const text = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** The provider pays only to those it knows. Its site asks who they are. */
export function showClaimWithKycDialog({ actionData }: { actionData: EarnActionRecord }): void {
  const { link, icon, items, bulletList, panel, description } = actionData.data ?? {}
  // One block with content is enough. An empty array has length 0 and doesn't count, so the
  // standard description is used then.
  const isExplained = [items, bulletList, panel, description].some((block) => block?.length)
  void Dialog.show({
    icon: icon && isIconName(icon.icon) ? icon.icon : 'ShieldCheckDoneOutline',
    title: text(ETranslations.earn_identity_check),
    ...(isExplained
      ? { renderContent: <ActionPopupContent {...{ items, bulletList, panel, description }} p={0} /> }
      : { description: text(ETranslations.earn_identity_check_desc) }),
    showConfirmButton: Boolean(link),
    onConfirmText: text(ETranslations.global_continue),
    confirmButtonProps: { iconAfter: 'OpenOutline' },
    onConfirm: () => link && openUrlExternal(link),
    onCancelText: text(link ? ETranslations.global_cancel : ETranslations.global_got_it),
  })
}
