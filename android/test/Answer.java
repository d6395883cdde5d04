import com.sun.net.httpserver.HttpExchange;
import java.io.IOException;

/** What the test gets for a request. */
final class Answer {
    interface Handler {
        Answer answer(String path, String body) throws Exception;
    }

    final int status;
    final String type;
    final byte[] body;

    Answer(String text) throws IOException {
        this(200, "application/json", text.getBytes("UTF-8"));
    }

    Answer(int status, String type, byte[] body) {
        this.status = status;
        this.type = type;
        this.body = body;
    }

    static void send(HttpExchange exchange, Handler handler) throws IOException {
        String path = exchange.getRequestURI().toString().replaceFirst("^/\\w+", "");
        Answer answer;
        try {
            answer = handler.answer(path, new String(exchange.getRequestBody().readAllBytes(), "UTF-8"));
        } catch (Throwable error) {
            error.printStackTrace();
            answer = new Answer(500, "text/plain", new byte[0]);
        }
        exchange.getResponseHeaders().set("Content-Type", answer.type);
        exchange.sendResponseHeaders(answer.status, answer.body.length == 0 ? -1 : answer.body.length);
        exchange.getResponseBody().write(answer.body);
        exchange.close();
    }
}
