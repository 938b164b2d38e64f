import { useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore, type ReactNode } from 'react'
import { portalLayers, type PortalElement } from './createPortalLayers'
import { EPortalContainerConstantName } from './EPortalContainerConstantName'

const Content = ({ element: { content } }: { element: PortalElement }) =>
  useSyncExternalStore(content.subscribe, content.get)

/** The place of a layer. Where one name has several places, the last mounted draws it. */
function PortalContainer({ name }: { name: string }) {
  const { elements, containers } = useSyncExternalStore(portalLayers.subscribe, () => portalLayers.read(name))
  const [self] = useState(() => Symbol(name))
  // Not a layout effect: those of a frozen page are undone, and it would lose what stands in its layers.
  useEffect(() => portalLayers.addContainer(name, self), [name, self])
  return (
    containers.at(-1) === self && elements.map((element) => <Content key={element.id} element={element} />)
  )
}

type PortalBodyProps = {
  container: string
  /** Leaves time for a closing animation. */
  destroyDelayMs?: number
  children: ReactNode
}

/** Draws its children in a layer for as long as it is mounted. */
function PortalBody({ container, destroyDelayMs, children }: PortalBodyProps) {
  const drawn = useRef<ReturnType<typeof portalLayers.add>>(undefined)
  const delay = useRef(destroyDelayMs)

  useLayoutEffect(() => {
    const element = portalLayers.add(container, undefined)
    drawn.current = element
    return () => {
      drawn.current = undefined
      if (delay.current) setTimeout(element.remove, delay.current)
      else element.remove()
    }
  }, [container])

  useLayoutEffect(() => {
    delay.current = destroyDelayMs
    drawn.current?.update(children)
  })
  return null
}

/**
 * Draws elements above the pages. They are children of the layer, not of the component that shows them: they see the
 * contexts around the layer, and presses in them don't reach what lies beneath.
 */
export const Portal = {
  Container: PortalContainer,
  Body: PortalBody,
  Constant: EPortalContainerConstantName,
  Render(name: string, element: ReactNode): { destroy: () => void } {
    const { remove } = portalLayers.add(name, element)
    return { destroy: remove }
  },
}
