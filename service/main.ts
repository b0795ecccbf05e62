import { startService } from './start';

const { address } = await startService({ port: Number(process.env['PORT'] ?? 8100) });
console.log(`Quorvel is open at ${address} (sign in as demo, password demo)`);
