/** A site's services may have names below its own. What stands beside it may be a stranger's, as on github.io. */
export function checkIsOwnLogin({ url, origin }: { url: string; origin: string }): boolean {
  const site = new URL(origin).hostname.replace(/^www\./, '')
  const { hostname } = new URL(url)
  return hostname === site || hostname.endsWith(`.${site}`)
}
