/// <reference types="chrome" />
import { sealedPagePath } from '@platform/ports/hostProtocol'
import type { WebViewCall, WebViewMessage } from '@platform/ports/webViewExtension'
import type { CommandHandlers, Concern, Tab } from './Concern'
import { createFrameNames } from './createFrameNames'
import { addLibraries } from './addLibraries'
import { leadLoads } from './leadLoads'
import { addPageScript } from './addPageScript'
import { takePictures } from './takePictures'
import { reportPages } from './reportPages'
import { debugTab, type Session } from './sessions'
import { standStill } from './standStill'

const concerns: ((tab: Tab) => Concern)[] = [
  addLibraries,
  addPageScript,
  leadLoads,
  reportPages,
  takePictures,
  standStill,
]

const walletOrigin = chrome.runtime.getManifest().externally_connectable?.matches?.[0]?.replace(/\/\*$/, '')

/** The wallet's own page, and neither a frame in it nor another page of its host. */
const isWallet = ({ origin, frameId }: chrome.runtime.MessageSender) =>
  walletOrigin !== undefined && origin === walletOrigin && frameId === 0

/** A chart may be there before the first site. The wallet's own code stays where it is, and nobody else can lead it on. */
const isOwnCode = ({ firstUrl }: Session) => firstUrl?.startsWith(`${walletOrigin}${sealedPagePath}/`)

/** Of the tab's page. The browser tells it, also while that page is being left and answers nothing. */
const findPageFrame = async (tabId: number) => {
  const targets = await chrome.debugger.getTargets()
  return targets.find((target) => target.tabId === tabId)?.id
}

const serve = async (port: chrome.runtime.Port, tabId: number) => {
  const post = (message: WebViewMessage) => {
    try {
      port.postMessage(message)
    } catch {
      // The page is gone.
    }
  }
  let listSessions: Tab['listSessions'] = () => []
  let strangers: readonly Session[] = []
  const tab: Tab = {
    walletOrigin: walletOrigin ?? '',
    listSessions: () => listSessions(),
    hasStrangers: () => listSessions().some((session) => strangers.includes(session)),
    findName: createFrameNames(() => listSessions()[0], findPageFrame(tabId)),
    tell: (event) => post({ event }),
  }
  const running = concerns.map((create) => create(tab))
  const commands: CommandHandlers = Object.assign({}, ...running.map(({ commands: own }) => own))

  const debugged = debugTab({
    tabId,
    prepare: (session) => {
      for (const { prepare } of running) prepare?.(session)
    },
    onEvent: (event) => {
      for (const { hear } of running) hear?.(event)
    },
    onDetached: () => port.disconnect(),
  })
  port.onDisconnect.addListener(() => {
    debugged.then(({ detach }) => detach()).catch(() => undefined)
  })
  const run = <Name extends keyof CommandHandlers>({ command, argument }: WebViewCall<Name>) => {
    const handler = Object.hasOwn(commands, command) ? commands[command] : undefined
    if (!handler) throw new Error('There is no such command')
    return handler(argument)
  }
  port.onMessage.addListener(async (call: WebViewCall) => {
    const { id } = call
    try {
      await debugged
      post({ id, result: await run(call) })
    } catch (error) {
      post({ id, error: String(error) })
    }
  })
  try {
    listSessions = (await debugged).listSessions
    // The page answers once all frames in it have been told of.
    await tab.findName('')
    strangers = listSessions().filter((session) => session.parent && !isOwnCode(session))
    post('ready')
  } catch {
    port.disconnect()
  }
}

chrome.runtime.onConnectExternal.addListener((port) => {
  const { sender } = port
  if (sender?.tab?.id === undefined || !isWallet(sender)) port.disconnect()
  else void serve(port, sender.tab.id)
})
