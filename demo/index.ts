import { Hono } from 'hono'

export const demo = new Hono()
