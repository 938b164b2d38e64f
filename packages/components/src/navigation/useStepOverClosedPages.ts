import { useEffect, useState } from 'react'

type HasPage = (path: string) => boolean

/** What the browser's history keeps of this page, also of the time before a reload. */
const ownEntries = () =>
  'navigation' in window ? window.navigation.entries().filter(({ sameDocument }) => sameDocument) : []

/** The entries whose pages went with a reload, since they have no address. At the first one stands home. */
const findClosedPages = (hasPage: HasPage) => {
  const closed = ownEntries().filter(({ url }, place) => place > 0 && url && !hasPage(new URL(url).pathname))
  return new Set(closed.map(({ key }) => key))
}

const currentKey = () => ('navigation' in window && window.navigation.currentEntry?.key) || ''

const goToFirstEntry = () =>
  new Promise<void>((resolve) => {
    window.addEventListener('popstate', () => resolve(), { once: true })
    // A browser that stays where it is says nothing.
    setTimeout(resolve, 1000)
    window.history.go(-ownEntries().findIndex(({ key }) => key === currentKey()))
  })

/** Pages that were open before a reload take no press of Back after it. Tells when the others can be drawn. */
export function useStepOverClosedPages(hasPage: HasPage): boolean {
  const [closedPages] = useState(() => findClosedPages(hasPage))
  const [isReady, setIsReady] = useState(() => !closedPages.has(currentKey()))

  useEffect(() => {
    const start = async () => {
      await goToFirstEntry()
      closedPages.delete(currentKey())
      setIsReady(true)
    }
    if (closedPages.has(currentKey())) void start()

    const stepOver = (event: PopStateEvent) => {
      if (!closedPages.has(currentKey())) return
      event.stopImmediatePropagation()
      window.history.go(-1)
    }
    // Before the navigation library hears of it.
    window.addEventListener('popstate', stepOver, true)
    return () => window.removeEventListener('popstate', stepOver, true)
  }, [closedPages])

  return isReady
}
