/*
 * Builds and opens the menu of one tab. The returned function reads the tab by its id, asks the
 * background whether its site is connected, puts the rows together and shows them in three
 * sections: organizing the tab, passing on its address, and ending things. The rows work on the
 * tab as it was when the menu was opened. Closing is left to the caller, which also knows what to
 * do when no tab remains.
 */
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList, useClipboard, type ActionListItemProps } from '@components/index'
import { useBrowserBookmarkAction, useBrowserTabActions } from '@kit/states/jotai/contexts/discoveryBrowser'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { safeParseURL } from '@shared/links/safeParseURL'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { useBrowserOptionsAction } from './useBrowserOptionsAction'

/**
 * Undefined for an address that can't be parsed. Connections are looked up and cut by origin, so
 * all pages of a site share them.
 */
const originOf = (url: string) => safeParseURL(url)?.origin

async function isConnected(url: string): Promise<boolean> {
  const origin = originOf(url)
  // Without an origin the background isn't asked and the answer is no.
  const accounts = origin && (await backgroundApiProxy.serviceDApp.findInjectedAccountByOrigin(origin))
  return Boolean(accounts && accounts.length > 0)
}

/**
 * Uses the same origin as isConnected, so what the menu found is what gets cut.
 */
const disconnect = (url: string) =>
  backgroundApiProxy.serviceDApp.disconnectWebsite({
    origin: originOf(url) ?? '',
    storageType: 'injectedProvider',
    entry: 'Browser',
  })

/**
 * A row before translation: label is the id of a text, and name only serves the testID.
 */
type Row = { name: string; label: ETranslations } & Pick<ActionListItemProps, 'icon' | 'onPress'>

/**
 * Translates when the menu is shown. The name "pin" gives the testID action-list-item-pin; icon
 * and onPress pass through as they are.
 */
const toItem = ({ name, label, ...row }: Row): ActionListItemProps => ({
  ...row,
  label: appLocale.intl.formatMessage({ id: label }),
  testID: `action-list-item-${name}`,
})

/** Shows what can be done with a tab. */
export function useTabOptions({
  closeTab,
}: {
  closeTab: (id: string) => void
}): (id: string) => Promise<void> {
  const tabActions = useBrowserTabActions()
  const bookmarkActions = useBrowserBookmarkAction()
  const { copyText } = useClipboard()
  const { handleRenameTab, handleShareUrl } = useBrowserOptionsAction()

  return useCallback(
    async (id) => {
      // Looked up at the press and not taken from a render, so the callback needn't change with
      // each change of a tab.
      const tab = tabActions.current.getWebTabById(id)
      if (!tab) return
      const { url, title = '', isBookmark = false, isPinned = false } = tab
      // The menu waits for this answer, since it decides whether there is a row to disconnect. A
      // failure counts as not connected, so the other rows can still be reached.
      const canDisconnect = await isConnected(url).catch(() => false)
      const { addOrUpdateBrowserBookmark, removeBrowserBookmark } = bookmarkActions.current
      const bookmark: Row = isBookmark
        ? {
            name: 'remove-bookmark',
            label: ETranslations.explore_remove_bookmark,
            icon: 'StarSolid',
            // The bookmark is found by address, not by the id of the tab.
            onPress: () => tryWithToast(() => removeBrowserBookmark(url)),
          }
        : {
            name: 'bookmark',
            label: ETranslations.explore_add_bookmark,
            icon: 'StarOutline',
            onPress: () => tryWithToast(() => addOrUpdateBrowserBookmark({ url, title })),
          }
      const pin: Row = {
        name: isPinned ? 'un-pin' : 'pin',
        label: isPinned ? ETranslations.explore_unpin : ETranslations.explore_pin,
        icon: isPinned ? 'ThumbtackSolid' : 'ThumbtackOutline',
        // Turns round the state read on opening, the same that chose the label and icon.
        onPress: () => tabActions.current.setPinnedTab({ id, isPinned: !isPinned }),
      }
      const rename: Row = {
        name: 'rename',
        label: ETranslations.explore_rename,
        icon: 'PencilOutline',
        // Not waited for, because the promise never settles when the user cancels the dialog.
        onPress: () => void handleRenameTab(tab),
      }
      const copy: Row = {
        name: 'copy',
        label: ETranslations.global_copy_url,
        icon: 'LinkOutline',
        onPress: () => copyText(url),
      }
      const share: Row = {
        name: 'share',
        label: ETranslations.explore_share,
        icon: 'ShareOutline',
        onPress: () => tryWithToast(() => handleShareUrl(tab.displayUrl || url)),
      }
      const cut: Row = {
        name: 'disconnect',
        label: ETranslations.explore_disconnect,
        icon: 'BrokenLinkOutline',
        onPress: () => tryWithToast(() => disconnect(url)),
      }
      const close: Row = {
        name: 'close-close-tab',
        label: ETranslations.explore_close_tab,
        icon: 'CrossedLargeOutline',
        onPress: () => closeTab(id),
      }
      // For a site that isn't connected the last section holds the close row alone.
      ActionList.show({
        title: appLocale.intl.formatMessage({ id: ETranslations.explore_options }),
        sections: [[bookmark, pin, rename], [copy, share], canDisconnect ? [cut, close] : [close]].map(
          (rows) => ({ items: rows.map(toItem) }),
        ),
      })
    },
    [tabActions, bookmarkActions, copyText, handleRenameTab, handleShareUrl, closeTab],
  )
}
