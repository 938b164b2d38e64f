/** Follows the steps of a conversion, for the developer's eyes. */
export type ImageLogFn = (label: string, ...values: unknown[]) => void
