/** Hangs the parts of a component on it: `Table.Row`. */
export const withStaticProperties = <Component extends object, Parts extends object>(
  component: Component,
  parts: Parts,
): Component & Parts => Object.assign(component, parts)
