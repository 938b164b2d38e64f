import type { ReactNode } from 'react'
import { createSignal, type Signal } from './createSignal'

export type PortalElement = { id: number; content: Signal<ReactNode> }

type Layer = { elements: readonly PortalElement[]; containers: readonly symbol[] }

const emptyLayer: Layer = { elements: [], containers: [] }

/**
 * What is drawn where, by the layer's name. An element may come before its container, and waits for it. Each element
 * has a signal of its own, so that a change in one draws nothing of the others.
 */
function createPortalLayers() {
  const layers = createSignal<ReadonlyMap<string, Layer>>(new Map())
  let ids = 0

  const read = (name: string): Layer => layers.get().get(name) ?? emptyLayer

  /** Each page has a layer of its own: nothing of it may be left once it's closed. */
  const change = (name: string, fields: Partial<Layer>): void => {
    const next = new Map(layers.get())
    const layer = { ...read(name), ...fields }
    if (layer.elements.length + layer.containers.length > 0) next.set(name, layer)
    else next.delete(name)
    layers.set(next)
  }

  return {
    read,
    subscribe: layers.subscribe,

    addContainer(name: string, container: symbol): () => void {
      change(name, { containers: [...read(name).containers, container] })
      return () => change(name, { containers: read(name).containers.filter((other) => other !== container) })
    },

    add(name: string, content: ReactNode) {
      const element: PortalElement = { id: ids++, content: createSignal(content) }
      change(name, { elements: [...read(name).elements, element] })
      return {
        update: element.content.set,
        remove: () => {
          change(name, { elements: read(name).elements.filter((other) => other !== element) })
          // React keeps the last list but one, and a dialog may have held a private key.
          element.content.set(undefined)
        },
      }
    },
  }
}

export const portalLayers = createPortalLayers()
