/** The pages of the app's own web bundle. */
export enum EWebEmbedRoutePath {
  index = '/',
  webEmbedApi = '/webembed/api',
}

/** What such a page may ask of the app. */
export enum EWebEmbedPrivateRequestMethod {
  closeWebViewModal = 'webembedPrivateRequest_closeWebViewModal',
  showToast = 'webembedPrivateRequest_showToast',
  showDebugMessageDialog = 'webembedPrivateRequest_showDebugMessageDialog',
}
