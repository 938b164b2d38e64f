/** Phones draw no web elements, which alone mind properties that they don't know: nothing is taken out. */
export function filterReactWebElementNonStandardProps<StandardProps extends object>(
  _props: object,
  standardProps: StandardProps,
): { standardProps: StandardProps; nonStandardProps: object } {
  return { standardProps, nonStandardProps: {} }
}
