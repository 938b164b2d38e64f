/*
 * Runs two real socket.io servers and checks that the app's socket, and the market subscription on
 * it, move from one to the other when the developer endpoint changes.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Server } from 'socket.io'
import { expect, it, onTestFinished, vi } from 'vitest'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createTestBackground } from '@background/testing/createTestBackground'
import { appSocketPath } from '@platform/ports/hostProtocol'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { EAppSocketEventNames } from '@shared/enums/notification'

const startServer = async () => {
  const http = createServer()
  const server = new Server(http, { path: appSocketPath })
  // Records the market messages that reach this server, which shows whether a subscription has
  // come along.
  const orders = vi.fn()
  server.on('connection', (socket) => socket.on(EAppSocketEventNames.market, orders))
  // Port 0 lets the system choose a free one, so the address can only be read once the server
  // listens.
  await new Promise<void>((resolve) => void http.listen(0, '127.0.0.1', resolve))
  onTestFinished(() => server.close())
  const { port } = http.address() as AddressInfo
  return { api: `http://127.0.0.1:${port}`, count: () => server.engine.clientsCount, orders }
}

const useServer = (api: string) =>
  devSettingsPersistAtom.set({
    enabled: true,
    settings: {
      apiEndpoints: [
        {
          id: api,
          name: '',
          serviceModule: EServiceEndpointEnum.NotificationWebSocket,
          api,
          enabled: true,
        },
      ],
    },
  })

it('follows developers to their server, with all who listen, and back when developer mode ends', async () => {
  const [first, second] = [await startServer(), await startServer()]
  const { backgroundApi } = createTestBackground()
  vi.spyOn(backgroundApi, 'callServer').mockRejectedValue(new Error('There is none'))
  const { serviceMarketWS, serviceNotification } = backgroundApi
  await useServer(first.api)
  // The socket would go on trying to reach a closed server after the test, so it is disconnected
  // by hand.
  onTestFinished(async () => {
    await devSettingsPersistAtom.set(JOTAI_RESET)
    const { webSocketProvider } = await serviceNotification.getNotificationProvider()
    ;(await webSocketProvider?.getSocket())?.disconnect()
  })

  await serviceMarketWS.connect()
  await serviceMarketWS.subscribeTokenTxs({ networkId: 'evm--1', tokenAddress: '0xa' })
  await vi.waitFor(() => expect(first.orders).toHaveBeenCalled())
  await useServer(second.api)
  // Nobody subscribes a second time here: the order has to be repeated by the market service
  // itself once the socket has moved.
  await vi.waitFor(() => expect(second.orders).toHaveBeenCalled())
  // The services of other tests may have followed, too.
  await vi.waitFor(() => expect(first.count()).toBe(0))

  // The endpoint stays in the settings, but without developer mode it no longer applies, so the
  // second server must lose its client.
  await devSettingsPersistAtom.set((state) => ({ ...state, enabled: false }))
  await vi.waitFor(() => expect(second.count()).toBe(0))
})
