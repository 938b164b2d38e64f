import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Checkbox, Dialog, type DialogShowProps } from '@components/index'
import { createRemovalNotices } from '@kit/components/RemovalNotices/createRemovalNotices'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'

/** Erases the app once the user has said that nothing will be missed. */
export function useResetApp(
  dialogProps?: Pick<DialogShowProps, 'title' | 'description' | 'portalContainer'>,
) {
  const { formatMessage } = useIntl()
  return async () => {
    // Who has forgotten the password can't do anything about them.
    const notices = dialogProps ? null : await createRemovalNotices({ isAll: true })
    Dialog.show({
      title: formatMessage({ id: ETranslations.settings_reset_app }),
      description: formatMessage({ id: ETranslations.settings_reset_app_desc }),
      tone: 'destructive',
      ...dialogProps,
      renderContent: (
        <>
          {notices}
          <Dialog.Form formProps={{ defaultValues: { isSure: false } }}>
            <Dialog.FormField name="isSure">
              <Checkbox label={formatMessage({ id: ETranslations.settings_reset_app_check })} />
            </Dialog.FormField>
          </Dialog.Form>
        </>
      ),
      onConfirmText: formatMessage({ id: ETranslations.global_reset }),
      confirmButtonProps: { disabledOn: ({ getForm }) => !getForm()?.getValues('isSure') },
      onConfirm: () => tryWithToast(() => backgroundApiProxy.serviceApp.resetApp()),
    })
  }
}
