/// <reference types="chrome" />
import { createListeners } from '../common/createListeners'
import { NotAvailable } from '../ports/NotAvailable'
import { webViewExtensionId } from '../ports/webViewExtension'
import type { WebViewEvent, WebViewMessage } from '../ports/webViewExtension'
import type { WebView } from '../ports/webView'

/**
 * The two ends of a call's promise. The result is typed never because calls with different results
 * share one map.
 */
type Waiting = { resolve: (result: never) => void; reject: (error: Error) => void }

/** The way to the browser extension, opened with its first use. Most browsers don't have it. */
export function createWebViewExtension(): Pick<WebView, 'isSupported' | 'run' | 'subscribe'> {
  const listeners = createListeners<WebViewEvent>()
  // Calls sent but not yet answered, by id. Answers may thus come in any order.
  const waiting = new Map<number, Waiting>()
  let lastId = 0
  let connection: Promise<chrome.runtime.Port | undefined> | undefined

  const open = () =>
    new Promise<chrome.runtime.Port | undefined>((resolve) => {
      // Only a page that an extension wants to hear has this.
      const port = globalThis.chrome?.runtime?.connect(webViewExtensionId)
      if (!port) return resolve(undefined)
      port.onMessage.addListener((message: WebViewMessage) => {
        // Having a port doesn't prove that anybody listens at its other end, so only this message
        // makes the connection count as open.
        if (message === 'ready') return resolve(port)
        if ('event' in message) return listeners.emit(message.event)
        const call = waiting.get(message.id)
        waiting.delete(message.id)
        if ('error' in message) call?.reject(new Error(message.error))
        else call?.resolve(message.result as never)
      })
      port.onDisconnect.addListener(() => {
        // Read, or the browser complains that nobody did.
        void chrome.runtime.lastError
        // Forgotten, so that the next use tries to connect again.
        connection = undefined
        // Matters only if the port closes before it was ready; a promise already resolved ignores
        // this.
        resolve(undefined)
        // No answer can come through a closed port, and without this the callers would wait
        // forever.
        for (const { reject } of waiting.values()) reject(new NotAvailable({ facility: 'webView' }))
        waiting.clear()
      })
    })
  // The promise is kept, not the port, so calls made during the opening share one connection.
  const connect = () => (connection ??= open())

  return {
    isSupported: async () => Boolean(await connect()),
    run: async (command, argument) => {
      const port = await connect()
      if (!port) throw new NotAvailable({ facility: 'webView' })
      const id = ++lastId
      return new Promise((resolve, reject) => {
        waiting.set(id, { resolve, reject })
        port.postMessage({ id, command, argument })
      })
    },
    subscribe: listeners.subscribe,
  }
}
