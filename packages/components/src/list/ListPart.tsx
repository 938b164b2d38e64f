import { isValidElement, type ComponentType, type ReactElement } from 'react'

/** A header, footer or the like: ready to draw, or a component that takes nothing. */
export type ListPart = ComponentType | ReactElement | null

export function DrawnPart({ part: Part }: { part: ListPart | undefined }) {
  if (!Part || isValidElement(Part)) return Part
  return <Part />
}
