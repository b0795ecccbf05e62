/*
 * Starts the service on the port given in PORT, or 8100 without one, and exits with status 1 if
 * that port is taken.
 */
import { startService } from './start';

const port = Number(process.env['PORT'] ?? 8100);
try {
  const { address } = await startService({ port });
  console.log(`Quorvel is open at ${address} (sign in as demo, password demo)`);
} catch (error) {
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Choose another one: PORT=${port + 10}`);
  process.exit(1);
}
