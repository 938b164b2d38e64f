/** The code of a ping that the device can't send: it says nothing of the network. */
export const PING_UNAVAILABLE = 'PING_UNAVAILABLE'
