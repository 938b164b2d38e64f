/*
 * Offers a restart when code can't be loaded any more because the app was updated meanwhile. It
 * hears of this through the event that Vite sends to the window when a dynamic import fails, and
 * keeps the dialog it showed last so as not to stack a second one on it.
 */
import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, type DialogInstance } from '@components/index'
import { checkIsAppUpdated } from '@kit/components/LazyLoadPage/checkIsAppUpdated'
import { toldByPages } from '@shared/lazyLoad/LazyLoad'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

function offerReload(): DialogInstance {
  const { intl } = appLocale
  return Dialog.confirm({
    icon: 'RefreshCwOutline',
    title: intl.formatMessage({ id: ETranslations.update_app_was_updated }),
    description: intl.formatMessage({ id: ETranslations.update_app_was_updated_desc }),
    onConfirmText: intl.formatMessage({ id: ETranslations.explore_reload }),
    onConfirm: () => backgroundApiProxy.serviceApp.restartApp(),
  })
}

/** What works beneath the pages, such as key code, may not be loaded yet when an update takes it away. */
export function UpdatedAppContainer() {
  useEffect(() => {
    let shown: DialogInstance | undefined
    const explain = async ({ payload }: VitePreloadErrorEvent) => {
      const isUpdated = await checkIsAppUpdated()
      // A failure without an update, such as a lost connection, shows nothing, nor does an error
      // that a page has already told of. The dialog is checked after the await and set in the same
      // step, so of several failures at once the first opens it and the others find it there.
      if (isUpdated && !toldByPages.has(payload) && !shown?.isExist()) shown = offerReload()
    }
    window.addEventListener('vite:preloadError', explain)
    return () => window.removeEventListener('vite:preloadError', explain)
  }, [])
  return null
}
