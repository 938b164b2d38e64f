import { imageUtils } from '@shared/images/imageUtils'
import type { HostSecurity } from '@shared/types/hostSecurity'

/** Puts the pictures themselves in the place of their addresses, which a site's own rules may keep it from loading. */
export async function embedLogos(security: HostSecurity): Promise<HostSecurity> {
  const { dapp } = security
  const [logo, origins] = await Promise.all([
    embed(dapp.logo),
    Promise.all(dapp.origins.map(async (origin) => ({ ...origin, logo: await embed(origin.logo) }))),
  ])
  return { ...security, dapp: { ...dapp, logo, origins } }
}

async function embed(logo: string): Promise<string> {
  if (!logo) return logo
  return imageUtils.getBase64ImageFromUrl(logo).catch(() => logo)
}
