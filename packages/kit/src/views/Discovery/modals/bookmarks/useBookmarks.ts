import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { BrowserBookmark } from '@background/dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useBrowserBookmarkAction } from '@kit/states/jotai/contexts/discoveryBrowser'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const load = () => backgroundApiProxy.serviceDiscovery.getBookmarkData({ generateIcon: true })

/** The bookmarks, read anew after each change. */
export function useBookmarks() {
  const actions = useBrowserBookmarkAction()
  const { result, isLoading, run } = usePromiseResult(load, [], { watchLoading: true })
  /** What the user just did, until it is stored. */
  const [changed, setChanged] = useState<BrowserBookmark[]>()
  const reload = async () => {
    await run().catch(() => undefined)
    setChanged(undefined)
  }
  useAppEvent(EAppEventBusNames.RefreshBookmarkList, () => void reload())

  const bookmarks = changed ?? result
  const change = async (next: BrowserBookmark[], save: () => Promise<unknown>) => {
    setChanged(next)
    if (!(await tryWithToast(save))) await reload()
  }
  return {
    bookmarks,
    isLoading,
    run,
    move: ({ from, to }: { from: number; to: number }) => {
      const moved = bookmarks?.[from]
      if (!bookmarks || !moved || to < 0 || to >= bookmarks.length) return
      const next = bookmarks.toSpliced(from, 1).toSpliced(to, 0, moved)
      void change(next, () =>
        actions.current.sortBrowserBookmark(next.map(({ logo: _logo, ...bookmark }) => bookmark)),
      )
    },
    remove: ({ url }: BrowserBookmark) =>
      change(bookmarks?.filter((bookmark) => bookmark.url !== url) ?? [], () =>
        actions.current.removeBrowserBookmark(url),
      ),
    rename: ({ url }: BrowserBookmark, title: string) =>
      actions.current.modifyBrowserBookmark({ url, title }),
  }
}
