/*
 * Provides two actions for the menu of a tab: sharing an address and giving the tab a name. Both
 * return promises. Renaming opens a dialog and writes the name to the browser's tab state only
 * when the user confirms.
 */
import { useCallback } from 'react'
import { Dialog, Input, Toast, useShare } from '@components/index'
import { useBrowserTabActions } from '@kit/states/jotai/contexts/discoveryBrowser'
import { KelvraLocalError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { WebTab } from '@shared/types/webTab'

/** Time for the menu to close, which would cover the share sheet. */
const menuLeavesMs = 300

/** What can be done with a tab besides moving it about. */
export function useBrowserOptionsAction() {
  const actions = useBrowserTabActions()
  const { shareText } = useShare()

  const handleShareUrl = useCallback(
    async (url: string): Promise<void> => {
      // Thrown before the wait, so the caller hears of it at once and no share sheet opens.
      if (!url) throw new KelvraLocalError('url is required')
      await wait(menuLeavesMs)
      await shareText(url)
    },
    [shareText],
  )

  /** Never answers when the user thinks better of it. */
  const handleRenameTab = useCallback(
    ({ id, title, customTitle }: WebTab): Promise<true> =>
      new Promise((resolve) => {
        // Read when the dialog opens, so its texts are in the language of that moment.
        const { formatMessage } = appLocale.intl
        const label = formatMessage({ id: ETranslations.explore_rename })
        Dialog.show({
          title: label,
          renderContent: (
            <Dialog.Form formProps={{ defaultValues: { name: customTitle || title || '' } }}>
              <Dialog.FormField name="name">
                <Input
                  size="large"
                  aria-label={label}
                  autoFocus
                  selectTextOnFocus
                  allowClear
                  placeholder={title}
                />
              </Dialog.FormField>
            </Dialog.Form>
          ),
          onConfirm: async ({ getForm }) => {
            // "  Bank " is kept as "Bank". A name of spaces only becomes empty, and the tab then
            // goes by its page title again, as tabName skips an empty name.
            const customTitle = String(getForm()?.getValues('name') ?? '').trim()
            actions.current.setWebTabData({ id, customTitle })
            await actions.current.setTabs()
            Toast.success({ title: formatMessage({ id: ETranslations.global_success }) })
            // Comes last, so whoever waits for the answer finds the new name already set.
            resolve(true)
          },
        })
      }),
    [actions],
  )
  return { handleShareUrl, handleRenameTab }
}
