import { Children, isValidElement, type ReactElement, type ReactNode } from 'react'

type Presence = { key: string; element: ReactElement; isLeaving: boolean }

/** The children of now, and between them, where they were, those of before that are gone. */
export function mergePresences(before: readonly Presence[], children: ReactNode): Presence[] {
  const presences = Children.toArray(children)
    .filter((child) => isValidElement(child))
    .map((element): Presence => ({ key: element.key ?? '', element, isLeaving: false }))
  const present = new Set(presences.map(({ key }) => key))
  before.forEach((presence, at) => {
    if (!present.has(presence.key)) presences.splice(at, 0, { ...presence, isLeaving: true })
  })
  return presences
}
