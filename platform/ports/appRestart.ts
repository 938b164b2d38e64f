export type AppRestart = {
  /** A page in a browser stays open over the restart, unless the app is to begin anew. */
  restart: (options?: { atFirstPage?: boolean }) => void
}
