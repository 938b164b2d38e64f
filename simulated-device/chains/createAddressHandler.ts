/*
 * Makes the handlers that give out an address, for chains that differ only in curve and in the way
 * an address is written. A handler fetches the key, writes the address and, if asked to, has the
 * owner compare it before it answers.
 */
import type { MessageName, MessageOf } from '@hardware-sdk/protocol/messageTable'
import type { CurveName } from '@secret/phrasesAndKeys'
import type { DeviceSide } from '../firmware/DeviceSide'

/** If the app wants it, the owner compares the address. */
export async function confirmAddress(
  { title, address, show_display }: { title: string; address: string; show_display: boolean | undefined },
  device: DeviceSide,
): Promise<void> {
  if (!show_display) return
  await device.confirm({ kind: 'address', title, rows: [{ label: 'Address', value: address }] })
}

export const createAddressHandler =
  <Type extends MessageName & `${string}Address`, Asked extends MessageOf<'NearGetAddress'>>({
    type,
    title,
    curve,
    writeAddress,
  }: {
    type: Type
    title: string
    curve: CurveName
    writeAddress: (publicKey: Uint8Array, asked: Asked) => string
  }) =>
  async (asked: Asked, device: DeviceSide): Promise<{ type: Type; message: { address: string } }> => {
    const { publicKey } = await device.getKey({ address_n: asked.address_n, curve })
    // The whole request is passed on, so a chain can read fields of its own, as Cosmos does with
    // `hrp`.
    const address = writeAddress(publicKey, asked)
    // If the confirmation throws, the app gets no address.
    await confirmAddress({ title, address, show_display: asked.show_display }, device)
    return { type, message: { address } }
  }
