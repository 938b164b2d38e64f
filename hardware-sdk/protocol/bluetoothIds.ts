/** Where a device's messages go in and come out. */
export const bluetoothIds = {
  service: '5b9f0001-7d0c-4c55-9a1e-3c6a7be1d2f4',
  /** Takes messages, written without response. */
  write: '5b9f0002-7d0c-4c55-9a1e-3c6a7be1d2f4',
  /** Tells answers. */
  notify: '5b9f0003-7d0c-4c55-9a1e-3c6a7be1d2f4',
}
