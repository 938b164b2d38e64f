/*
 * Opens the approval editor in a dialog from plain code, outside of any component: the title comes
 * from the global appLocale, and the props reach the editor unchanged.
 */
import { Dialog } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ApproveEditor, type ApproveEditorProps } from './ApproveEditor'

export function showApproveEditor(props: ApproveEditorProps): void {
  Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.approve_edit_title }),
    showExitButton: false,
    renderContent: <ApproveEditor {...props} />,
  })
}
