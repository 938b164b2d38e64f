/** What is left to the caller of a function when the service hands in the background. */
export type DelegatedArgs<Delegate extends (args: never) => unknown> = Omit<
  Parameters<Delegate>[0],
  'backgroundApi'
>
