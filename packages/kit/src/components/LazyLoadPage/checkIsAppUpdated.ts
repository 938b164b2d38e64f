/** Whether the app's address gives another build than the one that runs here. No answer says nothing. */
export async function checkIsAppUpdated(): Promise<boolean> {
  // The browser's extensions may have put scripts of theirs beside it.
  const running = [...document.querySelectorAll('head script[src^="/"]')].map((script) =>
    script.getAttribute('src'),
  )
  if (running.length === 0) return false
  const answer = await fetch('/', { cache: 'no-store' }).catch(() => undefined)
  if (!answer?.ok) return false
  const newest = await answer.text()
  return running.some((file) => file && !newest.includes(file))
}
