import type { SecretHandle } from '../pageSecrets'

export enum EModalWebViewRoutes {
  WebView = 'WebView',
}

export type ModalWebViewParamList = {
  /** A website, or a page of the app's own web bundle by its hash route. */
  [EModalWebViewRoutes.WebView]: {
    url: string
    /** Stands for the address when that carries a token; `pageSecrets` has it. */
    privateUrl?: SecretHandle
    title?: string
    isWebEmbed?: boolean
    hashRoutePath?: string
    hashRouteQueryParams?: Record<string, unknown>
  }
}
