import { isValidElement, type ComponentType, type ReactElement } from 'react'

/** What a caller puts in place of a part: a component that takes the part's settings, or the finished element. */
export type CustomPart<Props extends object> = ComponentType<Partial<Props>> | ReactElement

export function renderWithFallback<Props extends object>(
  Part: ComponentType<Props>,
  props: Props | undefined,
  custom: CustomPart<Props> | undefined,
) {
  if (isValidElement(custom)) return custom
  if (custom) {
    const Custom = custom
    return <Custom {...props} />
  }
  return props && <Part {...props} />
}
