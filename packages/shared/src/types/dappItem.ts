/** A site that the wallet knows. */
export type DappItem = {
  dappId: string
  name: string
  url: string
  logo: string
  description: string
  networkIds: string[]
  tags: unknown[]
}

/** What the browser shows while no site is open. */
export type DiscoveryHomePage = {
  banners: { bannerId: string; src: string; title?: string }[]
  trending: DappItem[]
}
