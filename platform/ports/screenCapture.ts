export type ScreenCapture = {
  /**
   * Until the returned function is called, keeps what the app shows out of the pictures that others can take of it, as
   * far as the device lets it: a browser's page can only cover itself while it isn't in front.
   */
  prevent: () => () => void
}
