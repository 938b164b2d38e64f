import { aesCbcDecrypt, aesCbcEncrypt } from '../crypto/aesCbc'
import { runAppCryptoTestTask } from './runAppCryptoTestTask'

// The first block of the AES-256-CBC example in NIST SP 800-38A, with the padding block that follows it here.
const key = '603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4'
const iv = '000102030405060708090a0b0c0d0e0f'
const plain = '6bc1bee22e409f96e93d7e117393172a'
