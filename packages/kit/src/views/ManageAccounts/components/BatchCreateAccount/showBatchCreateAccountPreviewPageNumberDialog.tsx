/*
 * Shows a dialog that asks for a page number and hands the confirmed number to the caller. Typed
 * text passes through readPage, so that the field holds a page within range or an empty text,
 * which the form's required rule is there to refuse.
 */
import { Dialog, type DialogInstance, type DialogShowProps } from '@components/index'
import { NumberInput } from '@kit/components/AccountNumbers/NumberInput'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { lastPage } from './planBatch'

type PageNumberDialogOptions = Omit<DialogShowProps, 'renderContent' | 'onConfirm'> & {
  page: number
  onSubmit: (values: { page: number }) => unknown
}

/** What stays of a typed text: a page that there is, or nothing. */
const readPage = (text: string) => {
  // Non-digits go first, so "1a2" gives 12 and "-3" gives 3. More than lastPage becomes lastPage,
  // and text without digits becomes 0, which counts as no page.
  const page = Math.min(Number(text.replace(/\D/g, '')), lastPage)
  return page > 0 ? String(page) : ''
}

export const showBatchCreateAccountPreviewPageNumberDialog = ({
  page,
  onSubmit,
  ...dialog
}: PageNumberDialogOptions): DialogInstance =>
  Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.global_bulk_accounts_page_number }),
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { page: String(page) } }}>
        <Dialog.FormField name="page" rules={{ required: true }}>
          <NumberInput
            autoFocus
            selectTextOnFocus
            aria-label={appLocale.intl.formatMessage({ id: ETranslations.global_bulk_accounts_page_number })}
            placeholder={String(page)}
            read={readPage}
            testID="batch-create-account-preview-page-number-input"
          />
        </Dialog.FormField>
      </Dialog.Form>
    ),
    // The form holds text, hence the conversion back to a number.
    onConfirm: ({ getForm }) => onSubmit({ page: Number(getForm()?.getValues('page')) }),
    ...dialog,
  })
