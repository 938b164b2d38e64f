import type { Page } from 'playwright-core'
import { devicePaths, packMessage, unpackMessage } from '@platform/ports/hostProtocol'

/** What a call asks of the device; which fields there are depends on its path. */
export type DeviceCall = { url?: string; ip?: string; serverName?: string; host?: string; hostname?: string }

/** Changes where the calls arrive that leave the phone, as the network between it and the servers could. */
export const rerouteCalls = async ({
  page,
  reroute,
}: {
  page: Page
  reroute: (call: DeviceCall) => DeviceCall & { port?: number }
}): Promise<void> => {
  const paths: string[] = Object.values(devicePaths)
  await page.route(
    ({ pathname }) => paths.includes(pathname),
    async (route) => {
      const { head, body } = unpackMessage(route.request().postDataBuffer() ?? new Uint8Array(4))
      const call: DeviceCall = Object(head)
      const message = packMessage({ head: { ...call, ...reroute(call) }, body })
      await route.continue({ postData: Buffer.from(message) })
    },
  )
}
