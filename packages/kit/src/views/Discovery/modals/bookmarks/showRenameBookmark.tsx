import type { BrowserBookmark } from '@background/dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { Dialog, Toast } from '@components/index'
import { RenameInputWithNameSelector } from '@kit/components/RenameInputWithNameSelector/RenameInputWithNameSelector'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Asks for a bookmark's new title. Its earlier ones can be picked again. */
export function showRenameBookmark(
  { url, title }: BrowserBookmark,
  rename: (title: string) => Promise<unknown>,
): void {
  const { formatMessage } = appLocale.intl
  const label = formatMessage({ id: ETranslations.explore_rename })
  const required = formatMessage({ id: ETranslations.explore_bookmark_at_least })
  Dialog.show({
    title: label,
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { name: title } }}>
        <Dialog.FormField
          name="name"
          rules={{ required, validate: (value) => String(value).trim() !== '' || required }}
        >
          <RenameInputWithNameSelector
            aria-label={label}
            autoFocus
            selectTextOnFocus
            disabledMaxLengthLabel
            nameHistoryInfo={{
              entityId: url,
              entityType: EChangeHistoryEntityType.BrowserBookmark,
              contentType: EChangeHistoryContentType.Name,
            }}
          />
        </Dialog.FormField>
      </Dialog.Form>
    ),
    onConfirm: async ({ getForm }) => {
      const name = getForm()?.getValues('name')
      if (!name) return
      await rename(String(name))
      Toast.success({ title: formatMessage({ id: ETranslations.explore_bookmark_renamed }) })
    },
  })
}
