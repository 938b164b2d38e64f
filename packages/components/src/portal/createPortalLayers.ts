import type { ReactNode } from 'react'
import { createSignal, type Signal } from './createSignal'

export type PortalElement = { id: number; content: Signal<ReactNode> }

type Layer = { elements: Signal<readonly PortalElement[]>; containers: Signal<readonly symbol[]> }

/**
 * What is drawn where, by the layer's name. An element may come before its container, and waits for it. Each element
 * has a signal of its own, so that a change in one draws nothing of the others.
 */
function createPortalLayers() {
  const layers = new Map<string, Layer>()
  let ids = 0

  const layerOf = (name: string): Layer => {
    const known = layers.get(name)
    if (known) return known
    const layer: Layer = {
      elements: createSignal<readonly PortalElement[]>([]),
      containers: createSignal<readonly symbol[]>([]),
    }
    layers.set(name, layer)
    return layer
  }

  return {
    layerOf,

    add(name: string, content: ReactNode) {
      const { elements } = layerOf(name)
      const element: PortalElement = { id: ids++, content: createSignal(content) }
      elements.set([...elements.get(), element])
      return {
        update: element.content.set,
        remove: () => elements.set(elements.get().filter((other) => other !== element)),
      }
    },
  }
}

export const portalLayers = createPortalLayers()
