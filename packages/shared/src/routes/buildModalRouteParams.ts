export type NestedRoute = { screen: string; params?: object }

/**
 * How to reach the last of `screens` through the ones before it, as in root route, modal stack and page:
 * the first is the screen to navigate to, and each next one stands in the parameters of the one before.
 */
export function buildModalRouteParams({
  screens,
  routeParams,
}: {
  screens: readonly [string, ...string[]]
  routeParams?: object
}): NestedRoute {
  const [screen, next, ...others] = screens
  if (next === undefined) return { screen, params: routeParams }
  return { screen, params: buildModalRouteParams({ screens: [next, ...others], routeParams }) }
}
