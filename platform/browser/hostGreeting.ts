import { hostMeta } from '../ports/hostProtocol'

/** The device host introduces itself in the page it serves; without one the page stands alone. */
export const getHostGreeting = (): string | undefined =>
  document.querySelector<HTMLMetaElement>(`meta[name="${hostMeta}"]`)?.content
