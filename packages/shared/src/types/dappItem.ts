import type { ShownText } from '@shared/types/shownValues'

/** A site that the wallet knows. */
export type DappItem = {
  dappId: string
  name: ShownText
  url: string
  logo: ShownText
  description: ShownText
  networkIds: string[]
  tags: unknown[]
}

/** What the browser shows while no site is open. */
export type DiscoveryHomePage = {
  banners: { bannerId: string; src: string; title?: string }[]
  trending: DappItem[]
}
