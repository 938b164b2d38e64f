import { useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore, type ReactNode } from 'react'
import { portalLayers, type PortalElement } from './createPortalLayers'
import type { Signal } from './createSignal'
import { EPortalContainerConstantName } from './EPortalContainerConstantName'

const useSignal = <Value,>(signal: Signal<Value>) => useSyncExternalStore(signal.subscribe, signal.get)

const Content = ({ element }: { element: PortalElement }) => useSignal(element.content)

/** The place of a layer. Where one name has several places, the last mounted draws it. */
function PortalContainer({ name }: { name: string }) {
  const { elements, containers } = portalLayers.layerOf(name)
  const [self] = useState(() => Symbol(name))
  // Not a layout effect: those of a frozen page are undone, and it would lose what stands in its layers.
  useEffect(() => {
    containers.set([...containers.get(), self])
    return () => containers.set(containers.get().filter((other) => other !== self))
  }, [containers, self])

  const isDrawing = useSignal(containers).at(-1) === self
  const shown = useSignal(elements)
  return isDrawing && shown.map((element) => <Content key={element.id} element={element} />)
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
